import { beforeEach, expect, test, vi } from 'vitest'
import { createCloseHandshake } from './closeHandshake'

beforeEach(() => {
  vi.useFakeTimers()
})

type Step = 'attempt' | 'acknowledge' | 'confirm' | 'block' | 'unblock' | number

test.each<{ name: string; steps: Step[]; questions: number; closed: boolean }>([
  { name: 'the page agrees', steps: ['attempt', 'acknowledge', 'confirm'], questions: 1, closed: true },
  { name: 'the page is silent', steps: ['attempt', 1500], questions: 1, closed: true },
  { name: 'the page still has time', steps: ['attempt', 1300], questions: 1, closed: false },
  { name: 'the designer thinks about it', steps: ['attempt', 'acknowledge', 60_000], questions: 1, closed: false },
  { name: 'the page quits by itself', steps: ['confirm'], questions: 0, closed: true },
  {
    name: 'a second attempt starts the time anew',
    steps: ['attempt', 1000, 'attempt', 1300],
    questions: 2,
    closed: false,
  },
  {
    name: 'a second attempt after a cancel',
    steps: ['attempt', 'acknowledge', 'attempt', 1500],
    questions: 2,
    closed: true,
  },
  { name: 'a file dialog blocks the page', steps: ['attempt', 'block', 60_000], questions: 1, closed: false },
  {
    name: 'the page is silent after its dialog',
    steps: ['block', 'attempt', 9000, 'unblock', 1500],
    questions: 1,
    closed: true,
  },
])('$name', ({ steps, questions, closed }) => {
  let isBlocked = false
  const askPage = vi.fn()
  const closeWindow = vi.fn()
  const handshake = createCloseHandshake({ askPage, closeWindow, isPageBlocked: () => isBlocked })
  for (const step of steps) {
    if (typeof step === 'number') {
      vi.advanceTimersByTime(step)
    } else if (step === 'block' || step === 'unblock') {
      isBlocked = step === 'block'
    } else {
      handshake[step]()
    }
  }
  expect(askPage).toHaveBeenCalledTimes(questions)
  expect(closeWindow).toHaveBeenCalledTimes(closed ? 1 : 0)
})
