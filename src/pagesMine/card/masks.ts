/** Only the last character of a name can be read. */
export const maskName = (name: string) => [...name].map((letter, i, all) => i < all.length - 1 ? '*' : letter).join('')

/** The first three and the last four characters of an identity number, whatever its length */
export const maskNumber = (number: string) => number.replace(/^(.{3})\d+(.{4})$/, '$1**********$2')
