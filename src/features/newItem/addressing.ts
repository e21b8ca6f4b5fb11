// Whom a new message goes to, and what the screen shows on the way there.
import type { Agent } from '@/models/agent';
import type { Addressee } from '@/models/chat';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';

const { FINDING, MESSAGE, QUESTION, SEARCH } = ChatItemContentType_Client;

/**
 * Treated as immutable: events produce a new record, or return the same one when nothing changes.
 */
export interface Addressing {
  contentType?: ChatItemContentType_Client;
  recipients: readonly Agent[];
  /** The existing item that the message goes to. */
  itemIsrl?: ISRL;
  /** The item's name in the inbox. */
  title?: string;
  /**
   * Belongs to the picked item, and is cleared with it when the recipients change.
   */
  chatItemId?: number;
  /** An item was picked, and is being fetched. */
  isPicking: boolean;
  showsToField: boolean;
  /** In place of the recipients. */
  showsTitle: boolean;
  /** Counts the choices of an addressee. An answer that was asked for in an earlier turn is about other people. */
  turn: number;
  /** A new record for each request. */
  focus?: { on: 'composer' | 'toField' };
}

export type Change =
  | { type: 'contentType'; contentType?: ChatItemContentType_Client }
  | { type: 'add' | 'remove'; agent: Agent }
  | { type: 'named'; people: readonly Agent[] }
  | { type: 'pick' | 'toFieldLeft' | 'titlePressed' };

type Answer =
  | { type: 'found'; itemIsrl?: ISRL }
  | { type: 'picked'; itemIsrl: ISRL; chatItemId?: number; people?: readonly Agent[] }
  | { type: 'pickEnded' }
  | { type: 'titled'; title?: string };

/**
 * Answers carry the turn in which they were asked for; changes carry none and are not checked
 * against it.
 */
export type AddressingEvent = Change | (Answer & { turn: number });

/**
 * The title stands in for recipients, so it is shown at the start when there is an item but nobody
 * is named.
 */
export const startAddressing = (
  showsToField = false,
  { recipients = [], itemIsrl }: Partial<Pick<Addressing, 'recipients' | 'itemIsrl'>> = {},
): Addressing => ({
  recipients,
  itemIsrl,
  isPicking: false,
  showsToField,
  showsTitle: Boolean(itemIsrl) && recipients.length === 0,
  turn: 0,
});

/** What is kept of it with a half-written message. */
export const addresseeOf = ({ recipients, itemIsrl }: Addressing): Addressee | undefined =>
  itemIsrl || recipients.length > 0
    ? {
        recipients: recipients.flatMap(({ isrl }) => isrlUtils.toString(isrl) ?? []),
        itemIsrl: isrlUtils.toString(itemIsrl),
      }
    : undefined;

/**
 * Changing the recipients lets go of the item and all that belongs to it. The raised turn makes
 * pending answers stale: one asked for in turn 3 is dropped once this has made it 4.
 */
const addressedTo = (state: Addressing, recipients: readonly Agent[]): Addressing => ({
  ...state,
  recipients,
  itemIsrl: undefined,
  title: undefined,
  chatItemId: undefined,
  isPicking: false,
  showsTitle: false,
  turn: state.turn + 1,
});

const withContentType = (before: Addressing, contentType?: ChatItemContentType_Client): Addressing => {
  const state: Addressing = { ...before, contentType, focus: { on: 'composer' } };
  switch (contentType) {
    case SEARCH:
      // Choosing search empties the addressee and starts a new turn, so an answer still on its way
      // cannot bring an item back.
      return { ...addressedTo(state, []), showsToField: false };
    case MESSAGE:
      // With an item the addressee is settled and writing can begin; otherwise the To-field is
      // next.
      return { ...state, showsToField: true, focus: { on: state.itemIsrl ? 'composer' : 'toField' } };
    case FINDING:
      return { ...state, showsToField: true };
    case QUESTION:
      // Whoever will read the question stays in sight.
      return { ...state, showsToField: Boolean(state.itemIsrl) || state.recipients.length > 0 };
    default:
      // Builds on the record before the focus request, so the focus stays where it is.
      return { ...before, contentType };
  }
};

const leavingSearch = (state: Addressing) =>
  state.contentType === SEARCH ? withContentType(state, MESSAGE) : state;

/**
 * Compares by isrl, not by object. Adding somebody twice thus moves them to the end instead of
 * listing them twice.
 */
const without = (agents: readonly Agent[], { isrl }: Agent) =>
  agents.filter((agent) => !isrlUtils.isEqual(agent.isrl, isrl));

export const addressing = (state: Addressing, event: AddressingEvent): Addressing => {
  if ('turn' in event && event.turn !== state.turn) return state;
  switch (event.type) {
    case 'contentType':
      return withContentType(state, event.contentType);
    case 'add':
      return leavingSearch(addressedTo(state, [...without(state.recipients, event.agent), event.agent]));
    case 'remove':
      return addressedTo(state, without(state.recipients, event.agent));
    case 'named': {
      const named = (agent: Agent) => event.people.find(({ isrl }) => isrlUtils.isEqual(isrl, agent.isrl));
      // Swaps in the fuller record of the same person and keeps order and number. People removed
      // meanwhile do not return, so no turn is needed.
      return { ...state, recipients: state.recipients.map((agent) => named(agent) ?? agent) };
    }
    case 'found':
      return { ...state, itemIsrl: event.itemIsrl };
    case 'pick':
      // The old addressee stays until the answer comes, but answers to earlier requests are void
      // from now on.
      return { ...leavingSearch(state), isPicking: true, turn: state.turn + 1 };
    case 'picked': {
      const { itemIsrl, chatItemId, people = [] } = event;
      // Without people the title takes their place. It is unset until 'titled' arrives, for which
      // the turn is left as it is.
      const showsTitle = people.length === 0;
      const shown = { title: undefined, showsToField: true, showsTitle, isPicking: false };
      return { ...state, ...shown, itemIsrl, chatItemId, recipients: people, focus: { on: 'composer' } };
    }
    case 'pickEnded':
      return { ...state, isPicking: false };
    case 'titled':
      return { ...state, title: event.title };
    case 'toFieldLeft':
      // Without a title the field stays, as there is no name to show instead.
      return state.title ? { ...state, showsTitle: true } : state;
    case 'titlePressed':
      return { ...state, showsTitle: false, focus: { on: 'toField' } };
  }
};
