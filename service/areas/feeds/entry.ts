/*
 * Builds the record that a feed shows for one case, fitted to the one who reads it. `entryRecord`
 * gathers solves, order and redemption, and adds what `storyOf` and `creatorOf` return. Names,
 * mentions and answers go through helpers that are given the reader, so the same case can yield
 * different records for two readers. Nothing here writes to the state.
 */
import { creatorShownAs, shownAs, withMentionsFor } from '../cases/members';
import { mediaOf, plainTextOf, textOf } from '../cases/notes';
import { isTraining, type Member } from '../cases/records';
import { membershipOf } from '../cases/rights';
import { titleFor } from '../cases/title';
import { tagsOf } from '../cases/wire';
import { lastWordsIn } from '../chats/records';
import { findingsTold } from '../chats/said';
import { redemptionOf } from '../cme';
import { orderOfCase } from '../economy/orders';
import { interactionOf } from '../inbox';
import { finalAnswersTo, optionsOf } from '../insights/collective';
import { insightStatusOf, openQuestionsOf, solvesOfCase } from '../insights/records';
import { mayReadAnswers } from '../insights/rights';
import { instructionFor } from '../links';
import { IMAGE } from '../media';
import { gainOf } from '../offers';
import { userFor } from '../users';
import type { Listing } from './filters';

/**
 * The most solvers that an entry shows as `members`; `num_solves` still counts them all.
 */
const PICTURED = 5;
const CREATOR_FIELDS = [
  'id',
  'isrl',
  'full_name',
  'first_name',
  'last_name',
  'cvn_pilot_status',
  'profile_photo',
  'current_affiliation',
];

/**
 * The name and picture are those that `shownAs` gives for this reader, so people in an entry
 * should be added through here and not straight from the users.
 */
function personOf({ state, reader, item }: Listing, agentIsrl: string) {
  const { id, isrl, name, image_url } = shownAs(state, item, reader, agentIsrl);
  return { id, isrl, full_name: name, media_url: image_url };
}

function creatorOf({ state, reader, item }: Listing) {
  const { id, isrl, name, is_anonymous } = creatorShownAs(state, item, reader);
  // Looked up by the id that `creatorShownAs` returned, not by the case's `creator_id`, so that
  // the record follows what this reader is shown. If no user has that id, the shown name serves
  // instead.
  const user = state.users.get(id);
  return {
    creator: user ? userFor(reader, user, CREATOR_FIELDS) : { id, isrl, full_name: name },
    is_creator_anonymous: is_anonymous,
  };
}

/** What tells the case's story. Of a training case only the first finding: the others are revealed by solving. */
function storyOf({ state, reader, item }: Listing, withTalk: boolean) {
  // The same limit goes to the pictures and to the body text, so that neither gives away more than
  // the other. Undefined sets no limit.
  const count = isTraining(item) ? 1 : undefined;
  // Only the first open question is shown. Without one, the question, options and synthesis are
  // undefined and the number of machines is 0.
  const [question] = openQuestionsOf(state, item.uuid);
  // Guards two things: the synthesis, and the last message of the chat, which could give an answer
  // away. A reader without this right gets the findings as body text, even with `withTalk`.
  const knowsAnswers = mayReadAnswers(state, item, reader);
  const synthesis = knowsAnswers ? question?.synthesis : undefined;
  // What came with a message has its `mime_type` in the app's spelling.
  const findings = isTraining(item) ? item.note.findings : findingsTold(state, item);
  // Media of other types are left out, so a case with findings can still have an empty `media`
  // list.
  const pictures = mediaOf({ findings }, count).filter(({ media_type }) => media_type === IMAGE);
  // The mentions in the body are resolved before it is made plain text, and the whole record then
  // goes through the same step for its other texts. An empty last message falls back to the
  // findings. Machines are the final answers whose solve has no `user_id`: of three answers, one
  // by a user, two count.
  return withMentionsFor(item, reader, {
    title_text: titleFor(state, item, reader),
    body_text:
      (withTalk && knowsAnswers && lastWordsIn(state, item.chat_uuid)) ||
      // A card shows it as it is.
      plainTextOf(withMentionsFor(item, reader, textOf(item.note, count))),
    media: pictures.map(({ original }) => ({ orig_url: original })),
    question_text: question?.title,
    answer_options: question && optionsOf(question).map((name) => ({ name })),
    synthesis_text: synthesis && synthesis.heading + synthesis.text,
    num_machines: question ? finalAnswersTo(question).filter(({ solve }) => !solve.user_id).length : 0,
  });
}

/**
 * Leaves out the default members and the roles 'CR' and 'S'. The creator and the solvers have
 * places of their own in the record.
 */
const collaborates = ({ role, is_default }: Member) => !is_default && role !== 'CR' && role !== 'S';

/** `withTalk` puts the last message in place of the findings. */
export function entryRecord(listing: Listing, excluded: string[], withTalk: boolean) {
  const { state, reader, item, date } = listing;
  // Used for the count and for the people shown. `slice(-PICTURED)` takes the end of this list: of
  // 8 solves the last 5, of 3 all 3.
  const solves = solvesOfCase(state, item.uuid);
  // A case may have no order. That and an order with status 'D' both give 0 requested solves.
  const order = orderOfCase(state, item.uuid);
  // Missing when there is no redemption; both CME dates are then undefined.
  const redemption = redemptionOf(state, reader, item);
  // `date` and `updated_at` both carry the date chosen by the route, not the case's own
  // `updated_at`. The storyteller's fields and the creator's are spread in, so a new field there
  // must not reuse a name from this record.
  return {
    id: item.uuid,
    item_isrl: item.isrl,
    item_type: item.item_type,
    item_status: item.status,
    insight_status: insightStatusOf(state, item.uuid, reader.id),
    membership_role: membershipOf(item, reader)?.role,
    date,
    created_at: item.created_at,
    updated_at: date,
    ...storyOf(listing, withTalk),
    ...creatorOf(listing),
    instruction_message: { ...instructionFor(item), impact: gainOf(state, reader, item) },
    num_solves: solves.length,
    num_solves_requested: order && order.status !== 'D' ? order.num_fulfilled_offers_requested : 0,
    collaborators: item.members.filter(collaborates).map(({ member_isrl }) => personOf(listing, member_isrl)),
    ...(!excluded.includes('participants') && {
      members: solves.slice(-PICTURED).map(({ agent_isrl }) => personOf(listing, agent_isrl)),
    }),
    ...(!excluded.includes('tags') && { tags: tagsOf(state, item) }),
    is_unread: interactionOf(state, reader, item).is_unread,
    cme_redeemed_at: redemption?.redeemed_at,
    cme_certs_generated_at: redemption?.certified_at,
  };
}
