import type { IncomingHttpHeaders } from 'node:http';
import type { Answer } from './router';

/** A copy follows its original at once. */
const REMEMBERED = 1000;

/** A call that arrives again under the same "Idempotency-Key" is not carried out again, but gets the same answer. */
export function createCopyGuard() {
  const answers = new Map<string, Promise<Answer>>();
  return (headers: IncomingHttpHeaders, carryOut: () => Promise<Answer>) => {
    if (!headers['idempotency-key']) return carryOut();
    const key = `${headers['auth-token']} ${headers['idempotency-key']}`;
    const answer = answers.get(key) ?? carryOut();
    answers.set(key, answer);
    const [oldest = ''] = answers.keys();
    if (answers.size > REMEMBERED) answers.delete(oldest);
    return answer;
  };
}
