/*
 * Takes users' reports on single terms of answers, on a whole case or on an answer, and appends
 * them to one list in the state. The kind of the identifier decides what is accepted and which
 * check of rights applies.
 */
import { readIsrl } from '../../isrl';
import { found, malformed } from '../../refusal';
import { post } from '../../router';
import { oneOf } from '../../shape';
import type { State } from '../../state';
import { caseFor } from '../cases/rights';
import type { User } from '../users';
import { checkMayReadAnswer } from './rights';

const WHY = { reason: 'text', explanation: 'text?' } as const;

function report(
  state: State,
  me: User,
  about: string[],
  { reason, explanation = '' }: { reason: string; explanation?: string },
) {
  const code = oneOf(['S', 'O', 'H', 'NGA'], reason, 'reason');
  // `push` returns the new length, so the first report gets id 1. The ids stay unique only as long
  // as nothing is taken off the list.
  return { id: state.reports.push({ reporter_id: me.id, about, reason: code, explanation }) };
}

export const reportRoutes = [
  // Of one of the collective's answers.
  post('/api/v1/report', { body: { reported_context_isrls: 'texts', ...WHY } }, ({ state, me, body }) => {
    const about = body.reported_context_isrls;
    // One identifier of another kind refuses the whole report.
    if (about.some((isrl) => readIsrl(isrl).kind !== 'insightElement'))
      throw malformed('Malformed identifier', 'Only the terms of answers can be reported here.');
    return report(state, me, about, body);
  }),
  // Of a whole case, or of an answer in its chat.
  post('/api/v2/report', { body: { context_isrl: 'text', ...WHY } }, ({ state, me, body }) => {
    // An insight is reported under the right to read the answer it belongs to. Any other kind is
    // left to `caseFor`.
    const { kind, id } = readIsrl(body.context_isrl);
    if (kind === 'insight')
      checkMayReadAnswer(state, found(state.insights.get(Number(id)), 'Answer').answer, me);
    else caseFor(state, me, body.context_isrl);
    return report(state, me, [body.context_isrl], body);
  }),
];
