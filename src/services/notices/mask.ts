/** The loading mask. It lies over the page while something works, and never over a question or a picker. */
let works = 0
let questions = 0
let shown = false

function draw() {
  const wanted = works > 0 && !questions
  if (wanted === shown)
    return
  shown = wanted
  wanted ? uni.showLoading({ title: '', mask: true }) : uni.hideLoading()
}

/** Shows the mask until the answer or the failure is there. */
export async function withLoading<T>(work: Promise<T>): Promise<T> {
  works++
  draw()
  try {
    return await work
  }
  finally {
    works--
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
    draw()
  }
}
