const INTERVAL = 2000

/** Says again and again that something long is still at work. */
export async function logWhile<Result>(text: string, work: Promise<Result>): Promise<Result> {
  const timer = setInterval(() => console.log(text), INTERVAL)
  try {
    return await work
  } finally {
    clearInterval(timer)
  }
}
