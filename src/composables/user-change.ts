import { watch } from 'vue'
import { bound } from '@/platform/presence'
import { user } from '@/services/session'

/** Runs when somebody has logged in or out while this is on the screen or below it: what was loaded for one user is nobody else's. */
export const onUserChange = (run: () => unknown) => watch(() => String(user.value.id ?? ''), bound(() => run()))
