/** A result, or the message that says why there is none. Crosses between the processes as it stands. */
export type Left<Message = string> = { _tag: 'Left'; left: Message }
export type Right<Value> = { _tag: 'Right'; right: Value }
export type Either<Value, Message = string> = Left<Message> | Right<Value>

export function left<Message>(message: Message): Left<Message> {
  return { _tag: 'Left', left: message }
}

export function right<Value>(value: Value): Right<Value> {
  return { _tag: 'Right', right: value }
}

export function isRight<Value, Message>(either: Either<Value, Message>): either is Right<Value> {
  return either._tag === 'Right'
}

export function isLeft<Value, Message>(either: Either<Value, Message>): either is Left<Message> {
  return either._tag === 'Left'
}
