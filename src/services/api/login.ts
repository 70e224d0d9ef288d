import type { Code } from '../records'
import type { UserRecord } from '../session'
import { main } from '../clients/main'
import { user } from '../session'

export interface LoginResult {
  user: UserRecord & { expireTime: number }
  token: string
}

/** What the back end wants to know of the phone with every login. */
export interface LoginDevice {
  deviceBrand: string
  clientType: string
  osVersion: string
  clientVersion: string
  agreementAcceptTime: string
  registType: 'app'
}

/** What proves whose number it is: the operator's word, or what the login before this one was made with. */
export type Credential = { token: string, accessToken: string } | { wxCode: string } | { identityToken: string } | { smsCode: string }

export const loginByMobileQuickApi = main.post<LoginResult, LoginDevice & { mobile: string } & Credential>('/loginpage/{apiVersion}/loginByMobileQuick', {}, 'token', 'user.expireTime')
export const loginByMobileApi = main.post<LoginResult, LoginDevice & { mobile: string, smsCode: string }>('/loginpage/{apiVersion}/loginByMobile', {}, 'token', 'user.expireTime')
export const loginoutApi = main.get<unknown, void>('/loginpage/{apiVersion}/loginout')

/** The number behind the operator's word. The caller asks again after a failure, so it is the one to speak. */
export const getLoginPhoneApi = main.get.text<{ token: string, accessToken: string }>('/loginpage/{apiVersion}/onlineCheck')
export const getSmsCodeApi = main.get<unknown, { mobile: string }>('/loginpage/{apiVersion}/getSmsCode')
export const checkOpenActionCode = main.get.value<Code, void>('/verificationCode/getFlag')

/** The number of a known WeChat user; of others a token to bind one with, or -1. */
export const loginByWechatApi = main.get.value<Code, { wxCode: string }>('/loginpage/{apiVersion}/loginByWechat')
/** The number of a known Apple user, else -1. */
export const loginByAppleApi = main.post.value<Code, { identityToken: string }>('/loginpage/{apiVersion}/loginByAppleId?identityToken={identityToken}')
export const getSmsCodeQuickApi = main.get<unknown, { mobile: string }>('/loginpage/{apiVersion}/getSmsCodeQuick')
type Binding = LoginDevice & { token: string, mobile: string, smsCode: string }
export const wechatLoginBindPhoneApi = main.post<unknown, Binding>('/loginpage/{apiVersion}/bindWechatIdWithMobile')
export const appleLoginBindPhoneApi = main.post<unknown, Binding>('/loginpage/{apiVersion}/bindAppleIdWithMobile')

/** Asks for the end of the account. */
export const unRegistApi = main.get<unknown, { reason: string }>('/loginpage/{apiVersion}/unRegist')
/** The id under which the account awaits its cancellation, if it does. */
export const queryUnregistRecord = main.get.value<Code, { mobile: string }>('/loginpage/{apiVersion}/queryUnregistRecord?mobile={mobile}')
export const cancelUnregistRecord = main.get<unknown, { id: string }>('/loginpage/{apiVersion}/cacelUnregistRecord?id={id}')

const homeOf = main.post<{ defaultPage?: Code }, { mobile: string }>('/loginpage/{apiVersion}/pageByMobile')
export const pageByMobile = () => homeOf({ mobile: user.value.mobile ?? '' })
export const isbindingApi = main.get<unknown, void>('/loginpage/{apiVersion}/isbinding')

export const detailEncrypt = main.get.text<{ id: Code }>('/appuser/{apiVersion}/detailEncrypt/{id}')
export const updateUserApi = main.post<unknown, Record<string, unknown>>('/appuser/{apiVersion}/updateAppUser')

export interface HobbyRecord { hobbyCode: Code, hobbyName: string }
export const getHobbyApi = main.post.list<HobbyRecord, void>('/userHobby/{apiVersion}/getLists')
export const saveHobbyApi = main.post<unknown, (Code)[]>('/userHobby/{apiVersion}')

/** The text with which the chat service knows the user. */
export const getUserSignApi = main.get.text<void>('/app/common/getUserSign')
export const createUserMission = main.post<unknown, void>('/userMission2C/{apiVersion}/createUserMission')

export const saveScanQrCode = main.get.text<{ posterId: string, userId: unknown }>('/poster/saveScanQrCode?posterId={posterId}&userId={userId}')
