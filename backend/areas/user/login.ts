/*
 * Logs users in by a code sent to their number, by a number token or through a linked WeChat or
 * Apple account, and registers unknown numbers on the way. The steps meet in the shared state
 * known: sendCode notes a number that checkCode later takes out, and vouch files a proof that
 * loginByMobileQuick spends. Both mobile logins end in logIn, which checks the device and opens
 * the session. The rest deals with cancelling an account and with handing out a user's record
 * encrypted.
 */
import type { User } from '../../world'
import type { Credential } from '@/services/api/login'
import { createCipheriv } from 'node:crypto'
import { main, openSession, Refusal } from '../../server'
import { day, keep, picture, world } from '../../world'
import { params } from '../common'
import { userOf } from '../community/people'
import { vehiclesOf } from '../owning/vehicles'

const WEEK = 7 * 86400_000

// Opens a session that belongs to no user yet, hence the id 0.
main.get('/loginpage/v1/quickLogin', () => ({ token: openSession(), user: { id: 0, expireTime: Date.now() + WEEK } }))

/** Every code that is sent reads so. */
const CODE = '1234'

/**
 * What the login steps leave for one another. The set spent holds number tokens that onlineCheck
 * has already accepted.
 */
const known = keep(() => ({
  /** Numbers that a code is on its way to */
  codes: new Set<string>(),
  /** Whose number a proof stands for; a proof is good for one login. */
  proofs: new Map<string, string>(),
  /** The number behind a WeChat or Apple account */
  accounts: new Map<string, string>(),
  /** Accounts that await their cancellation */
  leaving: new Map([[world.users[11].mobile, '7001']]),
  spent: new Set<string>(),
}))

/**
 * The order of the two tests matters: a wrong code stops before the delete, so the user can try
 * again. The right one removes the number, so it works once per request, and a number that never
 * asked is refused.
 */
function checkCode(mobile: string, smsCode: string) {
  if (smsCode !== CODE || !known.now.codes.delete(mobile))
    throw new Refusal(500, '验证码错误')
}

/**
 * Takes eleven digits that start with 1 and then 3 to 9. Asking twice still leaves one entry,
 * which one successful check uses up.
 */
function sendCode({ query: { mobile } }: { query: Record<string, string> }) {
  if (!/^1[3-9]\d{9}$/.test(mobile))
    throw new Refusal(500, '手机号格式不正确')
  known.now.codes.add(mobile)
}
main.get('/loginpage/v1/getSmsCode', sendCode)
main.get('/loginpage/v1/getSmsCodeQuick', sendCode)
main.get('/verificationCode/getFlag', () => '0')

function newUser(mobile: string): User {
  // The base is beyond the integers that a Number holds exactly, so neighbouring ids would be
  // rounded together; BigInt keeps them apart. With 40 users the id is '90071992547419970', and
  // its oneId '2071992547419970'. Both rest on the number of users, so removing one would make ids
  // repeat.
  const id = String(90071992547419930n + BigInt(world.users.length))
  const user = { id, oneId: `2${id.slice(2)}`, nickName: `Quro用户${mobile.slice(-4)}`, mobile, inviteCode: `QR${70000 + world.users.length}`, icon: picture('face', mobile, 160, 160), isFirstTime: 12781001, userType: 97331002, registerTime: day(0) }
  world.users.push(user)
  return user
}

function checkDevice({ registType, clientVersion, deviceBrand }: Record<string, unknown>) {
  if (registType !== 'app' || !clientVersion || !deviceBrand)
    throw new Refusal(500, '缺少设备信息')
}

function logIn(mobile: string, device: Record<string, unknown>) {
  // Comes before the lookup so that a request without device details does not register anybody.
  checkDevice(device)
  const user = world.users.find(user => user.mobile === mobile) ?? newUser(mobile)
  // The answer copies the user before isFirstTime is changed, so the first login reports 12781001
  // and later ones 12781002. Changing it earlier would hide that the user is new.
  const answer = { token: openSession(user), user: { ...user, expireTime: Date.now() + WEEK } }
  user.isFirstTime = 12781002
  return answer
}

main.post('/loginpage/v1/loginByMobile', ({ body: { mobile, smsCode, ...device } }) => {
  checkCode(mobile, smsCode)
  return logIn(mobile, device)
})

/**
 * Turns a proof into a map key. The names have a fixed order and missing ones count as empty, so {
 * wxCode: 'a' } gives ["","","a","",""] whatever other fields come along. That lets
 * loginByMobileQuick pass its whole rest, device details included.
 */
function proofOf(proof: Credential & { accessToken?: string }) {
  return JSON.stringify(['token', 'accessToken', 'wxCode', 'identityToken', 'smsCode'].map(name => (proof as Record<string, string>)[name] ?? ''))
}

/**
 * Returns the number so that a route can file the proof and answer in one step.
 */
function vouch(mobile: string, proof: Credential) {
  known.now.proofs.set(proofOf(proof), mobile)
  return mobile
}

// The number is read out of the token itself, and the access token must name the same one. A token
// passes once; a repeat is refused.
main.get('/loginpage/v1/onlineCheck', ({ query: { token, accessToken } }) => {
  const [, mobile] = /^number-(\d{11})-\d+$/.exec(token) ?? []
  if (!mobile || accessToken !== `access-${mobile}` || known.now.spent.has(token))
    throw new Refusal(500, '取号失败')
  known.now.spent.add(token)
  return vouch(mobile, { token, accessToken })
})

// The same proof fields must come back as were vouched for, with the same number. The proof is
// deleted before logIn, so it is gone even if the device check then fails.
main.post('/loginpage/v1/loginByMobileQuick', ({ body: { mobile, ...rest } }) => {
  const proof = proofOf(rest)
  if (known.now.proofs.get(proof) !== mobile)
    throw new Refusal(500, '请先验证手机号')
  known.now.proofs.delete(proof)
  return logIn(mobile, rest)
})

// An account not linked yet is answered with its 'wx-' key, which bindWechatIdWithMobile expects
// as its token. A linked one gets its number, ready for loginByMobileQuick.
main.get('/loginpage/v1/loginByWechat', ({ query: { wxCode } }) => {
  const mobile = known.now.accounts.get(`wx-${wxCode}`)
  return mobile ? vouch(mobile, { wxCode }) : `wx-${wxCode}`
})
// Here the identity token itself is the key, and -1 stands for an account that is not linked.
main.post('/loginpage/v1/loginByAppleId', ({ query: { identityToken } }) => {
  const mobile = known.now.accounts.get(identityToken)
  return mobile ? vouch(mobile, { identityToken }) : -1
})

// One handler serves both platforms. It does not log in: it links the account and leaves a proof
// for loginByMobileQuick.
for (const path of ['bindWechatIdWithMobile', 'bindAppleIdWithMobile']) {
  main.post(`/loginpage/v1/${path}`, ({ body: { token, mobile, smsCode, ...device } }) => {
    checkDevice(device)
    // Compares two booleans: the WeChat route needs a token that starts with 'wx-', the Apple
    // route one that does not.
    if (path.includes('Wechat') !== String(token).startsWith('wx-'))
      throw new Refusal(500, '授权已失效')
    checkCode(mobile, smsCode)
    known.now.accounts.set(token, mobile)
    const user = world.users.find(user => user.mobile === mobile)
    // The number may belong to nobody yet. The link is then kept in accounts alone, and the user
    // is created at login.
    if (user && path.includes('Wechat'))
      user.wxOpenId = token
    // Vouched by the code alone, so the login that follows must send smsCode and none of the other
    // proof fields.
    vouch(mobile, { smsCode })
  })
}

main.get('/loginpage/v1/queryUnregistRecord', ({ query }) => known.now.leaving.get(query.mobile))
// Notes the request and leaves the user and his session in place. Bound vehicles have to go first.
main.get('/loginpage/v1/unRegist', ({ me }) => {
  if (vehiclesOf(me).length)
    throw new Refusal(500, '您的账号下还有绑定的车辆，请先解绑')
  known.now.leaving.set(me.mobile, '7002')
})
// The stored value doubles as the record's id: queryUnregistRecord hands it out, and it has to
// come back here.
main.get('/loginpage/v1/cacelUnregistRecord', ({ me, query }) => {
  if (known.now.leaving.get(me.mobile) !== query.id)
    throw new Refusal(500, '没有注销申请')
  known.now.leaving.delete(me.mobile)
})

// Works without a login too: no user gives the same page as a user of another type.
main.post('/loginpage/v1/pageByMobile', ({ user }) => ({ defaultPage: user?.userType === 97331001 ? 98231003 : 98231001 }))
main.get('/loginpage/v1/isbinding', () => true)
main.get('/loginpage/v1/loginout', ({ token }) => world.sessions.delete(token))
main.post('/userMission2C/v1/createUserMission', () => true)
main.get('/app/common/getUserSign', ({ me }) => `sig-${me.id}`)

/** A record goes out sealed, its ids as numbers that only an exact reader keeps. Others are not told how to reach or to name somebody. */
main.get('/appuser/v1/detailEncrypt/{id}', ({ params: { id }, user: reader }) => {
  const user = userOf(id)
  if (!user)
    throw new Refusal(500, '用户不存在')
  // Spread last, these undefined values overwrite the user's own, and JSON.stringify leaves
  // undefined fields out altogether. A reader of his own record gets everything.
  const secrets = user === reader ? {} : { mobile: undefined, userName: undefined, idNumber: undefined, wxOpenId: undefined }
  // The quotes around the ids are removed in the finished text, so "id":"90071992547419970"
  // becomes "id":90071992547419970. Converting to a Number first would round the last digits. A
  // birthday that cannot be parsed becomes NaN, which JSON writes as null.
  const text = JSON.stringify({ ...user, birthday: Date.parse(String(user.birthday)), ...secrets }).replace(/"(id|oneId)":"(\d+)"/g, '"$1":$2')
  // ECB takes no initialisation vector, hence the null. The key must be exactly 16 bytes long, or
  // createCipheriv throws.
  const cipher = createCipheriv('aes-128-ecb', params[10000026], null)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
})
