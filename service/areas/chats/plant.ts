import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import type { WrittenCase, WrittenMessage } from '../../seed/writtenCase';
import type { State } from '../../state';
import { isrlOfAuthor } from '../cases/plant';
import { isCommunity, touch } from '../cases/records';
import { caseOfUuid } from '../cases/rights';
import { finalAnswersTo } from '../insights/collective';
import { finalInsightOf, questionsOf } from '../insights/records';
import { mediaRecord } from '../media';
import { showInsight } from './questions';
import { addItem, addReaction, type ChatItem, threadOf } from './records';

const SHORTEST_PAUSE = 1000;
const LONGEST_PAUSE = 11 * 60 * 1000;

const count = (talk: WrittenMessage[] = []): number =>
  talk.reduce((sum, { replies }) => sum + 1 + count(replies), 0);

/** Gives one moment after the other, from the case's beginning on, and none in the future. */
function createClock(beginning: string, moments: number) {
  const evenPause = (Date.now() - Date.parse(beginning)) / (moments + 1);
  const pause = Math.min(LONGEST_PAUSE, Math.max(SHORTEST_PAUSE, evenPause));
  let time = Math.min(Date.parse(beginning), Date.now() - pause * (moments + 1));
  return () => {
    time += pause;
    return new Date(time).toISOString();
  };
}

/** Replies to a message of the top level make a thread with it; replies to those are nested. */
export function plantTalk(state: State, { talk = [] }: WrittenCase, caseUuid: string) {
  const itsCase = caseOfUuid(state, caseUuid);
  const answers = isCommunity(itsCase) ? questionsOf(state, caseUuid).flatMap(finalAnswersTo) : [];
  const nextMoment = createClock(itsCase.created_at, answers.length + count(talk));
  for (const insight of answers.flatMap((answer) => finalInsightOf(answer) ?? [])) {
    addItem(state, itsCase.chat_uuid, insight.answer.solve.agent_isrl, {
      instruction_messages: [showInsight(insight)],
      created_at: nextMoment(),
    });
  }

  const write = (written: WrittenMessage, parentAt: (at: string) => ChatItem | undefined) => {
    const at = nextMoment();
    const item = addItem(state, itsCase.chat_uuid, isrlOfAuthor(written.by), {
      message: written.text,
      media: Object.fromEntries(
        (written.files ?? []).map((file, pos) => [file, { ...mediaRecord(file), pos }]),
      ),
      parent_id: parentAt(at)?.id,
      created_at: at,
    });
    for (const [userId, reaction] of written.reactions ?? []) {
      const fields = {
        created_by_isrl: isrlText('user', userId),
        client_generated_id: randomUUID(),
        reaction,
      };
      addReaction(state, item, fields, at);
    }
    touch(itsCase, at);
    const isFirst = item.parent_id === null;
    for (const reply of written.replies ?? [])
      write(reply, (when) => (isFirst ? threadOf(state, item, when) : item));
  };
  for (const written of talk) write(written, () => undefined);
}
