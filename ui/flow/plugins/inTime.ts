/** Hands the answer on, or fails with the text `failure` when it takes more than `patience` milliseconds. */
export function inTime<Value>(answer: Value, patience: number, failure: string): Promise<Awaited<Value>> {
  let timer: ReturnType<typeof setTimeout>
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error(failure)), patience)
  })
  return Promise.race([answer, late]).finally(() => clearTimeout(timer))
}
