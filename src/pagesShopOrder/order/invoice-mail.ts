/** An address to which the shop sends invoices: it ends in two to six letters or digits. */
export const isInvoiceMail = (text: string) => /^[\w.-]+@(?:[a-z\d-]+\.)+[a-z\d]{2,6}$/i.test(text)
