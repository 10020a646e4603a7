/** Hands the answer on, and fails with this text where it takes more than so many milliseconds. */
export function inTime<Value>(answer: Value, patience: number, failure: string): Promise<Awaited<Value>> {
  let timer: ReturnType<typeof setTimeout>
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error(failure)), patience)
  })
  return Promise.race([answer, late]).finally(() => clearTimeout(timer))
}
