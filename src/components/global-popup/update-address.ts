/** Whether a package may come from there: over HTTPS and from one of the hosts, with nothing in front of its name. */
export function isUpdateAddress(address: string, hosts: readonly string[]): boolean {
  const host = /^https:\/\/([\w.-]+(?::\d+)?)(?:[/?#]|$)/i.exec(address)?.[1]
  return Boolean(host) && hosts.includes(host!.toLowerCase())
}
