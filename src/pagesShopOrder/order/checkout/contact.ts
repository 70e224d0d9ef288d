import type { DealerRecord } from '@/services/api/dealers'
import { computed, reactive, ref, shallowRef } from 'vue'
import { onPick } from '@/composables/picks'
import { recall } from '@/platform/stored'

/** Where a picked-up order is handed over, and to whom. It begins as the last one was. */
export function usePickup() {
  const store = shallowRef<DealerRecord | undefined>(recall('dapShop') as DealerRecord | undefined)
  onPick<DealerRecord>('chooseDriveShop', dealer => store.value = dealer)

  const { userAddressName = '', userPhone = '' } = recall('pfjUserInfo') || {}
  const contact = reactive({ name: String(userAddressName), phone: String(userPhone) })
  /** What the user has been told of; nobody is while he still types. */
  const left = ref<Partial<Record<keyof typeof contact, boolean>>>({})

  function leave(field: keyof typeof contact) {
    // Letters and Chinese signs make a name.
    contact.name = contact.name.replace(/[^\u4E00-\u9FA5a-z]/gi, '')
    left.value = { ...left.value, [field]: true }
  }

  const wrong = computed(() => ({
    name: left.value.name && !contact.name && '请输入正确的姓名',
    phone: left.value.phone && !/^1\d{10}$/.test(contact.phone.trim()) && '请输入正确的手机号',
  }))

  /** What keeps the order from being made, in words. */
  function missing(): string | undefined {
    leave('name')
    leave('phone')
    return wrong.value.name || wrong.value.phone || (store.value ? undefined : '请选择门店')
  }

  return { store, contact, wrong, leave, missing }
}

export type Pickup = ReturnType<typeof usePickup>
