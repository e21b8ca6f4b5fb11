import type { Answer } from './router';

/** A copy follows its original at once. */
const REMEMBERED = 1000;

/**
 * A call that arrives again under the same "Idempotency-Key" is not carried out again, but gets the same answer. What
 * was refused has changed nothing, and is looked at anew.
 */
export function createCopyGuard() {
  const answers = new Map<string, Promise<Answer>>();
  return (callerId: number | undefined, name: unknown, carryOut: () => Promise<Answer>) => {
    if (!name) return carryOut();
    // Whoever had to log in again is the same caller.
    const key = `${callerId} ${name}`;
    const known = answers.get(key);
    if (known) return known;
    const answer = carryOut();
    answers.set(key, answer);
    answer.catch(() => answers.delete(key));
    const [oldest = ''] = answers.keys();
    if (answers.size > REMEMBERED) answers.delete(oldest);
    return answer;
  };
}
