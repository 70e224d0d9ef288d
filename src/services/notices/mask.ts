/** The loading mask. It lies over the page while something works, and never over a question or a picker. */
const works: string[] = []
let questions = 0
let shown: string | undefined

function draw() {
  const wanted = questions ? undefined : works[works.length - 1]
  if (wanted === shown)
    return
  shown = wanted
  wanted === undefined ? uni.hideLoading() : uni.showLoading({ title: wanted, mask: true })
}

/** Shows the mask until the answer or the failure is there, with a word about what is done if there is one. */
export async function withLoading<T>(work: Promise<T>, doing = ''): Promise<T> {
  works.push(doing)
  draw()
  try {
    return await work
  }
  finally {
    works.splice(works.lastIndexOf(doing), 1)
    draw()
  }
}

/** Lets the user answer something: the mask makes way as long as that takes. */
export async function aside<T>(question: () => Promise<T>): Promise<T> {
  questions++
  draw()
  try {
    return await question()
  }
  finally {
    questions--
    // Where nothing follows the answer the mask would only flash, and take the next tap.
    setTimeout(draw)
  }
}
