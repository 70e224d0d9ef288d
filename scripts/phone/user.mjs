/** Whoever holds the phone: what he has allowed, and what he answers when the phone itself asks. */
export const LOCATION = 'android.permission.ACCESS_FINE_LOCATION'

/**
 * He may take his time. What the scanner reads is an answer too: "/__uniappscan.js" asks for it, and `given` names the
 * codes that it knows. The question for the place comes before the app begins, and has been answered.
 * @param {{ agrees?: (question: string, given?: any) => boolean | string | Promise<boolean | string>, allowed?: string[] }} [user]
 */
export function holder({ agrees = () => true, allowed = [LOCATION] } = {}) {
  const asked = []
  const answers = new Map(allowed.map(permission => [permission, true]))
  const has = permission => answers.get(permission) === true

  async function ask(question, given) {
    asked.push(question)
    return agrees(question, given)
  }

  async function may(permission) {
    if (!has(permission))
      answers.set(permission, await ask(permission))
    return has(permission)
  }

  return {
    /** Questions and permissions */
    asked,
    ask,
    has,
    may,
    refused: permission => answers.get(permission) === false,
    async requestPermissions(wanted, tell) {
      for (const permission of wanted)
        await may(permission)
      tell({ granted: wanted.filter(has) })
    },
  }
}
