// What a search of items finds: cases, the messages of their chats, and packs.
import { isrlText } from '../isrl';
import type { State } from '../state';
import { creatorShownAs, withMentionsFor } from './cases/members';
import { plainTextOf, textOf } from './cases/notes';
import { type Case, isTraining } from './cases/records';
import { hasRole, maySee, membershipOf } from './cases/rights';
import { titleFor } from './cases/title';
import { tagsOf } from './cases/wire';
import { type ChatItem, messagesOf } from './chats/records';
import { mayReadAnswers } from './insights/rights';
import { casesOfPack } from './packs';
import { matches, plainId } from './tags';
import type { User } from './users';

declare module '../state' {
  interface State {
    /** Case uuid → how often it was chosen in a search. */
    chosenCounts: Map<string, number>;
  }
}

/** A search must not give away the findings that a training case reveals one by one. */
const bodyOf = (item: Case, reader: User) =>
  withMentionsFor(
    item,
    reader,
    textOf(item.note, isTraining(item) && !hasRole(item, reader, 'COL') ? 1 : undefined),
  );

/**
 * Title, creator and body are all written as this reader may see them. The number of members
 * counts every entry, while collaborators leave out the default ones and one more: five members,
 * two of them default, give 5 - 2 - 1 = 2.
 */
function itemHit(state: State, reader: User, item: Case) {
  return {
    id: item.uuid,
    isrl: item.isrl,
    created_by_isrl: creatorShownAs(state, item, reader).isrl,
    item_type: item.item_type,
    item_status: item.status,
    tag_uuids: item.tag_ids.map(plainId),
    tag_names: tagsOf(state, item).map(({ name }) => name),
    title: titleFor(state, item, reader),
    body_text: bodyOf(item, reader),
    num_members: item.members.length,
    num_collaborators: item.members.filter(({ is_default }) => !is_default).length - 1,
    observations: [],
    collaborators: [],
    published_at: item.published_at,
    updated_at: item.updated_at,
  };
}

/** Hits by index, the most often chosen first. Each is written only when it comes onto a page. */
export function findHits(state: State, reader: User, query: string): Record<string, (() => object)[]> {
  // A case that was never chosen counts as 0, and among equal counts the one updated last comes
  // first. Sorting happens before the lists are split, so all the case and chat lists below
  // inherit this order.
  const timesChosen = ({ uuid }: Case) => state.chosenCounts.get(uuid) ?? 0;
  const visible = [...state.cases.values()]
    .filter((item) => maySee(item, reader))
    .sort((a, b) => timesChosen(b) - timesChosen(a) || b.updated_at.localeCompare(a.updated_at));
  // Splits the visible cases by membership. One that is visible without being public, and of which
  // the reader is no member, lands in neither list.
  const own = visible.filter((item) => membershipOf(item, reader));
  const open = visible.filter((item) => item.audience === 'PUB' && !membershipOf(item, reader));

  // Matching uses the same title and body that the hit will show. A word that stands only in a
  // finding still hidden from the reader therefore finds nothing, and so does not betray it.
  const cases = (items: Case[]) =>
    items
      .filter((item) => matches(`${titleFor(state, item, reader)} ${bodyOf(item, reader)}`, query))
      .map((item) => () => itemHit(state, reader, item));

  // A blank query finds no messages at all, and a case whose answers the reader may not read yet
  // is passed over, as its chat could reveal them.
  const messages = (items: Case[]) =>
    items
      .filter((item) => query.trim() && mayReadAnswers(state, item, reader))
      .flatMap((item) => {
        // Used for matching and for the hit's text alike, so a message is found by what the reader
        // sees and not by its stored form.
        const textFor = ({ message }: ChatItem) => withMentionsFor(item, reader, message);
        // Gives at most one hit per case: if the second and the fifth message match, the fifth is
        // taken. Deleted and archived ones are skipped before their text is compared.
        const latest = messagesOf(state, item.chat_uuid).findLast(
          (one) =>
            one.chat_item_type === 'N' &&
            !one.deleted_at &&
            !one.archived_at &&
            matches(plainTextOf(textFor(one)), query),
        );
        // flatMap drops an empty array and keeps a bare function as one element, so a case yields
        // either no hit or one.
        if (!latest) return [];
        const { id, created_at } = latest;
        // The message's id, type, text and time come after the spread and override those of the
        // case, while the isrl remains that of the case.
        return () => ({
          ...itemHit(state, reader, item),
          id,
          item_type: 'CH',
          body_text: textFor(latest),
          published_at: created_at,
        });
      });

  // A pack is offered only if it holds at least one case for this reader, so its title never leads
  // to an empty list. Packs keep the order of the map, not that of the choice counts.
  const packs = [...state.packs.values()]
    .filter((pack) => matches(`${pack.title} ${pack.desc}`, query) && casesOfPack(pack, reader).length > 0)
    .map(({ id, title, desc }) => () => ({
      id,
      isrl: isrlText('pack', id),
      item_type: 'PA',
      title,
      body_text: desc,
    }));

  return {
    chats: messages(own),
    items_full: cases(own),
    items_limited: cases(open),
    chats_open: messages(open),
    packs,
  };
}
