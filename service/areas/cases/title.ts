import type { State } from '../../state';
import type { User } from '../users';
import { shownAs, withMentionsFor } from './members';
import type { Case } from './records';

/** A conversation without a title goes by the people that the reader has it with. */
export const titleFor = (state: State, item: Case, reader: User) =>
  withMentionsFor(item, reader, item.note.title) ||
  item.members
    .filter(
      ({ is_default, member_isrl }) => item.item_type === 'D' && !is_default && member_isrl !== reader.isrl,
    )
    .map(({ member_isrl }) => shownAs(state, item, reader, member_isrl).name)
    .join(', ');
