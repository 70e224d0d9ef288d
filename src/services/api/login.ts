import type { UserRecord } from '../session'
import { main } from '../clients/main'

export interface LoginResult {
  user: UserRecord & { expireTime: number }
  token: string
}

export const detailEncrypt = main.get<string, { id: string | number }>('/appuser/{apiVersion}/detailEncrypt/{id}')
