import type { State } from '../../state';
import { questionsOf } from '../insights/records';
import type { User } from '../users';
import { shownAs, withMentionsFor } from './members';
import { plainTextOf } from './notes';
import type { Case } from './records';

const inOneLine = (markup: string) => plainTextOf(markup).replace(/\s+/g, ' ').trim();

/** The app calls a talk by the first line of the question that begins it. */
const firstLineOf = (question: string) => inOneLine(question.trim().split('\n')[0] ?? '');

/** By its words or its first line, or by the beginning of them and three dots. */
export const isCalledBy = (title: string, question: string) =>
  title.endsWith('...')
    ? inOneLine(question).startsWith(title.slice(0, -3))
    : [inOneLine(question), firstLineOf(question)].includes(title);

/** A conversation without a title goes by the people that the reader has it with, or else by what is asked there. */
export function titleFor(state: State, item: Case, reader: User) {
  const title = withMentionsFor(item, reader, item.note.title);
  if (title || item.item_type !== 'D') return title;
  const people = item.members
    .filter(({ is_default, member_isrl }) => !is_default && member_isrl !== reader.isrl)
    .map(({ member_isrl }) => shownAs(state, item, reader, member_isrl).name)
    .join(', ');
  return people || firstLineOf(withMentionsFor(item, reader, questionsOf(state, item.uuid)[0]?.title ?? ''));
}
