/** A dialog whose one button only says that it has been read. The phone's own way back says as much; any other button leads on. */
export function isNotice({ showCancel, showCloseIcon, confirmText = '确定' }: { showCancel?: boolean, showCloseIcon?: boolean, confirmText?: string }) {
  return showCancel === false && !showCloseIcon && /^(?:确[定认]|我?知道了)$/.test(confirmText)
}
