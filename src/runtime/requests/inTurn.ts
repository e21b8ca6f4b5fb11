import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { token } from '@/runtime/auth/selectors';

/** In ms. What is sent may be urgent, and a line on which one call hangs may well carry the next. */
const PATIENCE = 5000;

/** By what the calls are about: the answer to the last one, or the end of the patience with it. */
const turns = new Map<string, Promise<void>>();

/**
 * Lets calls about the same thing reach the service in the order in which they were asked for. Gives null when
 * somebody else has signed in meanwhile.
 */
export function* inTurn<Reply>(
  keys: readonly string[],
  send: () => SagaGenerator<Reply>,
): SagaGenerator<Reply | null> {
  const before = keys.map((key) => turns.get(key));
  let endTurn = () => {};
  const turn = new Promise<void>((resolve) => {
    endTurn = resolve;
  });
  for (const key of keys) turns.set(key, turn);
  const login = yield* select(token);
  try {
    if (before.some(Boolean)) yield* call(() => Promise.all(before));
    if ((yield* select(token)) !== login) return null;
    setTimeout(endTurn, PATIENCE);
    return yield* call(send);
  } finally {
    endTurn();
    for (const key of keys) if (turns.get(key) === turn) turns.delete(key);
  }
}
