import type { InjectionKey, Ref } from 'vue'

/** Whether the bar lies over a picture and shows it. */
export const overPictureKey: InjectionKey<Ref<boolean>> = Symbol('over a picture')
