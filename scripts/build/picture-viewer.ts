/**
 * In a browser the framework draws the pictures of `uni.previewImage` itself, without their number and never in a loop,
 * and its cross lies under the phone's clock.
 */
import type { Plugin } from 'vite'

const changes: [from: RegExp, to: string][] = [
  [/(name: "ImagePreview",\s*props: )([\w$]+)/, '$1{ ...$2, loop: Boolean, indicator: String }'],
  [/"indicator-dots": [^,]+,/, '$& circular: props2.loop,'],
  [/(closeBtnStyle = \{\s*position: "absolute",\s*"box-sizing": "border-box",\s*top: )"0"/, '$1"var(--bar)"'],
  [/createVNode\("div", \{\s*"?style"?: closeBtnStyle/, `props2.urls.length > 1 && props2.indicator !== "none"
    ? createVNode("div", { class: "picture-number" }, (indexRef.value + 1) + " / " + props2.urls.length)
    : null, $&`],
]

export const pictureViewer: Plugin = {
  name: 'picture-viewer',
  transform(code) {
    if (!code.includes('name: "ImagePreview"'))
      return
    return {
      code: changes.reduce((code, [from, to]) => {
        if (!from.test(code))
          this.error(`The framework shows pictures in another way now: ${from}`)
        return code.replace(from, to)
      }, code),
      map: null,
    }
  },
}
