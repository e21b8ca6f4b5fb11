// Some people, one of them on two devices, do whatever can be done in a case, while lines hang, a deployment answers for
// the service, and logins and apps end. Half a minute on a good line later, everybody sees the same, nobody's work has
// gone unseen, and nothing goes out any more.
//
// `SEED=7 npx vitest run src/app/anyChange.test.ts` plays one story again, and `SEED=1 SEEDS=100` a hundred from there.
// `ONLY=message` leaves the other deeds out, `WITHOUT=proxy` that trouble, `CALM=1` all of them. `TRACE=1` lists the
// calls, and `RACES=1` also counts what is lost where two wrote the same within some seconds.
import type { UnknownAction } from '@reduxjs/toolkit';
import { render } from '@testing-library/react';
import { createElement } from 'react';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { createCaseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { itemActions } from '@/domain/items/actions';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteActions } from '@/domain/notes/actions';
import { ownFindings } from '@/domain/notes/ownChanges';
import { noteSelectors } from '@/domain/notes/selectors';
import { orderActions } from '@/domain/orders/actions';
import { recommendationActions } from '@/domain/recommendations/actions';
import { recommendationSelectors } from '@/domain/recommendations/selectors';
import {
  _areAnswerOptionsEquivalent,
  _generateAnswerOptionsFromEntityNames,
  _generateInitialEntityNameListFromOptions,
  withUnchanged,
} from '@/features/workspace/answerOptions';
import { FollowingEditor } from '@/features/workspace/FollowingEditor';
import { createAgentIsrl } from '@/models/agent';
import { ChatItem, ChatItemStatus } from '@/models/chatItem';
import { EntityName } from '@/models/entityName';
import { isrlUtils } from '@/models/isrl';
import { type Question, withOptions } from '@/models/question';
import type { RidadSemantic } from '@/models/semantic';
import { Tag } from '@/models/tag';
import { User } from '@/models/user';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import { token } from '@/runtime/auth/selectors';
import { onFailure } from '@/runtime/callbacks';
import { connectSocket } from '@/runtime/socket/actions';
import { ownSteps, stepNamed } from '@/runtime/steps/slice';
import { connectionChange } from '@/runtime/store/connectivity';
import type { Hearing } from '../../service/askVia';
import type { JsonRecord } from '../../service/shape';
import type { Device } from '../../service/testDevice';
import { startTestService } from '../../service/testing';
import { hurry } from '../../service/testPace';

/**
 * How many times faster than real time a story runs. Delays that are handed to the service are
 * divided by it, so a second of the story is 50 ms at the default of 20.
 */
const SPEED = Number(process.env.SPEED ?? 20);
/**
 * With neither variable set, seeds 1 to 3 are played. `SEED=7` alone plays that one story, and
 * `SEEDS` sets how many follow from the first on.
 */
const [FIRST, COUNT] = [
  Number(process.env.SEED ?? 1),
  Number(process.env.SEEDS ?? (process.env.SEED ? 1 : 3)),
];
const STEPS = 40;

// The pace is set before the service and the devices start, and the address of the service is
// known before the devices' modules are loaded further down. A module that reads it while loading
// would otherwise miss it.
hurry(SPEED);
const service = await startTestService();
vi.stubEnv('EXPO_PUBLIC_ROOT_URL', service.url);
afterAll(() => service.close());

/** In ms of the story. */
const pass = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));
/** What is waited for may also never come. */
const patiently = (wait: Promise<unknown>) => Promise.race([wait, pass(20_000)]);

const [MAYA, KOFI] = [7, 12];
const SEATS = [
  ['her phone', MAYA],
  ['her desk', MAYA],
  ['his phone', KOFI],
] as const;

/** Modules are loaded once for each device, which serves story after story. */
const shelf: typeof import('../../service/testDevice')[] = [];
// After a reset, the import runs the module anew, so each seat gets a copy with its own module
// state. Without the reset all three would share one copy, and what one device holds could show up
// on another.
for (const _ of SEATS) {
  vi.resetModules();
  shelf.push(await import('../../service/testDevice'));
}

/** The same numbers for the same seed. */
const diceFrom = (seed: number) => {
  // The state is a 32-bit integer that is multiplied and shifted on at each throw. The lowest bits
  // of such a row repeat after a few throws, so they are dropped by `>>> 8`, which also makes the
  // number positive. Seed 1 starts at 7919, goes on to 1310375810, and 5118655 % 3 then picks the
  // second of three sides. An empty list gives undefined, so callers check for that first.
  let state = seed * 7919;
  return <Side>(sides: readonly Side[]): Side => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) | 0;
    return sides[(state >>> 8) % sides.length] as Side;
  };
};

const CHOICES = ['Ask again', 'Both', 'Neither'] as const;
/**
 * The numbered texts are the starting point of the bookkeeping in `play`: 1 is the title, 2 the
 * question, 3 its first choice, 4 the message and 5 the finding. `WITH_ROLE` is declared further
 * down, which works because this is called only once a story begins.
 */
const makeCase = async () => {
  const made: Record<'uuid' | 'isrl' | 'chat_uuid' | 'note_uuid', string> = await service.control(
    'POST',
    'cases',
    {
      title: 'text 1.',
      item_type: 'CC',
      status: 'DR',
      creator_id: MAYA,
      members: [[KOFI, 'M'], ...WITH_ROLE.map((id) => [id, 'COM'])],
      findings: ['text 5.'],
      questions: [{ title: 'text 2.', options: ['text 3.', ...CHOICES] }],
      talk: [{ by: MAYA, text: 'text 4.' }],
    },
  );
  // As those that were picked from suggestions.
  for (const { item, answer_type } of service.getState().questions.values())
    if (item.uuid === made.uuid)
      for (const choice of answer_type.options as JsonRecord[])
        Object.assign(choice, { ontological_json: null, preview_string: choice.name });
  return { ...made, itemIsrl: isrlUtils.fromString(made.isrl) };
};
type Made = Awaited<ReturnType<typeof makeCase>>;

/**
 * Gets the callbacks and gives back the action that carries them. `device.ask` dispatches it and
 * waits until one of them is called.
 */
type Ask = (heard: Hearing) => UnknownAction;
/**
 * For action creators that take their callbacks one after the other instead of by name.
 */
const inOrder = (heard: Hearing) =>
  [heard.successCallback, onFailure(heard.failureCallback), heard.alwaysCallback] as const;

/** A place for one text. */
interface Field {
  /**
   * Undefined means that the field can't be written in at the moment, and `enterField` then does
   * nothing.
   */
  reads(device: Device, made: Made): string | undefined;
  /** With each keystroke. */
  writes(device: Device, made: Made, before: string, after: string): UnknownAction | undefined;
  /**
   * How the field is saved when it is left. Where this is missing, `leaveField` saves the whole
   * case.
   */
  leaves?(device: Device, made: Made): Ask;
}

interface Document {
  findings: { text: string }[];
}

/** As the editor's page does: it stores what is written by itself, and leaves with the app what may not have arrived. */
const openPage = (device: Device, { note_uuid: noteUuid }: Made) => {
  // The service gets this id with each store, along with a revision that also grows when the same
  // text is tried again. The login is read once, so a page that outlives its login keeps using the
  // old one until it is closed.
  const page_id = crypto.randomUUID();
  const login = device.read(token) ?? undefined;
  let stored = device.read(noteSelectors.getNote, { noteUuid })?.value as Document;
  // `stored` is what the service has confirmed, `sent` what went out last, and `newest` what is
  // written now. They are compared as objects, not by content, so `write` has to make a new object
  // for each change.
  let [newest, sent, revision] = [stored, undefined as Document | undefined, 0];
  let [isBusy, isClosed] = [false, false];
  const leaveWithApp = () => {
    // When all is stored, the app is told that nothing is left to keep. Otherwise it gets the text
    // before and after, and also what was sent, since that may have arrived though its answer
    // didn't.
    const changes = newest === stored ? undefined : { before: stored, after: newest, sent };
    if (!isClosed) device.dispatch(noteActions.keepNoteChanges({ noteUuid, changes }));
  };
  const send = async () => {
    // One store is under way at a time. What is written meanwhile waits in `newest` and goes out
    // when the answer has come.
    if (isBusy || isClosed || newest === stored) return;
    // Noted before the wait, because `newest` may change during it. Marking `newest` as stored
    // afterwards would lose the keystrokes made in between.
    const after = newest;
    sent = after;
    isBusy = true;
    revision += 1;
    leaveWithApp();
    const body = { page_id, revision, before: stored, after };
    const answer = await service.call('PUT', `/api/v1/${noteUuid}/value/`, body, login).catch(() => null);
    isBusy = false;
    // No answer and an answer without a result are treated alike: the same content, or a newer
    // one, is tried again after two seconds. The check at the top ends this once the page is
    // closed.
    if (!answer?.result) return void setTimeout(send, 2000);
    // The app is told first, so that it keeps no more than what is still missing. The next call of
    // `send` returns at once if nothing was written in the meantime.
    stored = after;
    leaveWithApp();
    void send();
  };
  return {
    write(text: string) {
      newest = { ...stored, findings: stored.findings.map((one) => ({ ...one, text })) };
      leaveWithApp();
      void send();
    },
    close() {
      // A store that is under way still ends, but afterwards nothing more is sent or handed to the
      // app. Whoever takes over what was kept is then the only one to work on it.
      isClosed = true;
    },
  };
};
/**
 * The page that is open on a device, so that the last keystroke of a text goes to the same page as
 * the first. It is taken out when the field is left or the app ends.
 */
const pages = new Map<Device, ReturnType<typeof openPage>>();

const questionOn = (device: Device, { itemIsrl }: Made) =>
  device.read(insightSelectors.writtenQuestions, { itemIsrl })[0] as Question | undefined;
const choicesOn = (device: Device, made: Made) => questionOn(device, made)?.answerType?.options ?? [];
const writeChoices = (
  device: Device,
  made: Made,
  before: readonly RidadSemantic[],
  after: readonly RidadSemantic[],
) => {
  // Both sides are built from the question as the device has it now, so the two differ in nothing
  // but their choices.
  const question = questionOn(device, made) as Question;
  const withChoices = (choices: readonly RidadSemantic[]) => ({
    answerType: withOptions(question.answerType, [...choices]),
  });
  return insightActions.writeQuestion(made.itemIsrl, question, withChoices(before), withChoices(after));
};

type Choices = readonly RidadSemantic[];

/** The editor of choices tells what it holds as it opens, and doesn't show all that a choice may have. */
const editChoices = (
  choices: Choices,
  change: (rows: EntityName[]) => EntityName[],
  onWrite: (before: Choices, after: Choices) => void,
) => {
  const { entityNames } = _generateInitialEntityNameListFromOptions(choices);
  // Replaced while the editor renders, which happens before `render` returns. The calls below
  // therefore reach the editor's own `write`.
  let tell: (after: Choices) => void = () => {};
  const { unmount } = render(
    createElement(FollowingEditor<Choices>, {
      value: choices,
      isSame: _areAnswerOptionsEquivalent,
      // Rows hold less than the choices they came from. `withUnchanged` is given both lists, so
      // that a choice nobody touched isn't written as a changed one.
      onWrite: (before, after) => onWrite(before, withUnchanged(before, after)),
      children(write) {
        tell = write;
        return null;
      },
    }),
  );
  // First what the editor holds on opening, then the real change. The rows are copied, so `change`
  // can't alter those that were told first.
  for (const rows of [entityNames, change([...entityNames])])
    tell(_generateAnswerOptionsFromEntityNames(rows));
  unmount();
};

/**
 * The order counts: `play` derives the text that stands in a field at first from its position
 * here, 1 to 3 for the first three and 5 for the fourth. A new field needs its text in `makeCase`
 * and a matching number there.
 */
const FIELDS: Record<string, Field> = {
  title: {
    reads: (device, { note_uuid: noteUuid }) => device.read(noteSelectors.titleForNote, { noteUuid }),
    writes: (_, { note_uuid }, before, after) => noteActions.writeNoteTitle(note_uuid, before, after),
  },
  question: {
    reads: (device, made) => questionOn(device, made)?.title ?? undefined,
    writes: (device, made, before, after) =>
      insightActions.writeQuestion(
        made.itemIsrl,
        questionOn(device, made) as Question,
        { title: before },
        { title: after },
      ),
  },
  choice: {
    reads: (device, made) => choicesOn(device, made)[0]?.name ?? undefined,
    writes(device, made, before, after) {
      // Only the first choice is renamed. The others belong to the toggle of the same name and are
      // the same on both sides, so a rename doesn't look like a change to them.
      const [first, ...others] = choicesOn(device, made) as [RidadSemantic, ...RidadSemantic[]];
      const named = (name: string) => [{ ...first, name }, ...others];
      return writeChoices(device, made, named(before), named(after));
    },
  },
  finding: {
    reads(device, { note_uuid: noteUuid }) {
      // The page opens once what an earlier one has left has arrived.
      if (device.read(stepNamed, ownFindings(noteUuid))) return undefined;
      const value = device.read(noteSelectors.getNote, { noteUuid })?.value as Document | undefined;
      const text = value?.findings[0]?.text;
      // It asks the service itself, so it never opens with an older one.
      return service.getState().notes.get(noteUuid)?.findings[0]?.text === text ? text : undefined;
    },
    // The page stores by itself, so there is nothing for the caller to dispatch. The text before
    // isn't needed, as the page knows what it has stored.
    writes(device, made, _, after) {
      const page = pages.get(device) ?? openPage(device, made);
      pages.set(device, page);
      page.write(after);
      return undefined;
    },
    // The page is closed before the save is asked for. Otherwise both could send the same change,
    // the page through its own loop and the app from what was kept.
    leaves(device, { note_uuid: noteUuid }) {
      pages.get(device)?.close();
      pages.delete(device);
      return (heard) => noteActions.saveNoteChanges({ noteUuid, ...heard });
    },
  },
};

/** What is there or not, such as a tag: each device has its own, so that nobody undoes what others do. */
interface Toggle<Of = unknown> {
  /**
   * One for each seat, by its place. Where all see the same list, the three must differ, or the
   * last wish of one seat would contradict that of another.
   */
  of: readonly [Of, Of, Of];
  /** Nothing while the device doesn't know. */
  isOn(device: Device, made: Made, of: Of): boolean | undefined;
  /**
   * Builds the request for the state that is wanted, not for a mere change of it. The same state
   * is noted in `turned` and looked for at the end.
   */
  turn(device: Device, made: Made, of: Of, isOn: boolean): Ask;
  /** Concerns one person alone, whose device asks for it so. */
  look?: Ask;
}
/**
 * Lets each entry be checked with its own kind of value, a name or a number, before they all go
 * into one record.
 */
const toggle = <Of>(one: Toggle<Of>) => one as Toggle;

const WITH_ROLE = [8, 40, 41] as const;
const memberOn = (device: Device, { itemIsrl }: Made, id: number) =>
  device.read(itemSettingSelectors.itemMemberships, { itemIsrl })?.find(({ memberId }) => memberId === id);
const tagsOn = (device: Device, { itemIsrl }: Made) =>
  device.read(itemSettingSelectors.itemTags, { itemIsrl });
const specialtiesOn = (device: Device) => device.read(recommendationSelectors.filterPreference)?.tagUuids;
/** To what was said before all this. */
const reactionsOn = (device: Device, { chat_uuid: chatUuid }: Made) =>
  device.read(chatSelectors.chatItems, { chatUuid }).find(({ message }) => message === 'text 4.');

const TOGGLES: Record<string, Toggle> = {
  tag: toggle({
    of: ['Cardiology', 'Urology', 'Neurology'],
    isOn: (device, made, of) => tagsOn(device, made)?.some(({ name }) => name === of),
    turn: (device, made, of, isOn) => (heard) => {
      // The whole list is sent, made from what this device shows. A tag that somebody else adds at
      // the same moment can be lost by that, which is why tags have an entry in `ADDRESSES`.
      const others = (tagsOn(device, made) ?? []).filter(({ name }) => name !== of);
      const tag = Tag.fromApiData([...service.getState().tags.values()].find(({ name }) => name === of));
      return itemActions.putItemSettingsTags(
        made.itemIsrl,
        isOn ? [...others, tag] : others,
        ...inOrder(heard),
      );
    },
  }),
  choice: toggle({
    of: CHOICES,
    isOn: (device, made, of) => questionOn(device, made)?.answerType?.options.some(({ name }) => name === of),
    // The edit is written to the device first, while the editor is mounted and unmounted again.
    // The action that is returned then saves the case with it.
    turn: (device, made, of, isOn) => (heard) => {
      editChoices(
        choicesOn(device, made),
        (rows) =>
          isOn ? [...rows, EntityName.fromJS({ text: of })] : rows.filter(({ text }) => text !== of),
        (before, after) => device.dispatch(writeChoices(device, made, before, after)),
      );
      return createCaseActions.saveCase({ itemIsrl: made.itemIsrl, ...heard });
    },
  }),
  reaction: toggle({
    of: ['👍', '❗', '❓'],
    isOn: (device, made, of) => reactionsOn(device, made)?.reactions?.some(({ reaction }) => reaction === of),
    turn: (device, made, of, isOn) => (heard) => {
      const { id, reactions } = reactionsOn(device, made) as ChatItem & { id: number };
      // Found by its sign alone. That is enough, because no two seats use the same one.
      const held = reactions?.find(({ reaction }) => reaction === of);
      const { type, payload } = isOn
        ? chatActions.addReaction(id, made.chat_uuid, of)
        : chatActions.deleteReaction(held?.id, id, made.chat_uuid, held?.clientGeneratedId);
      // These action creators take no callbacks, so they are added to the payload afterwards.
      return { type, payload: { ...payload, ...heard } };
    },
  }),
  member: toggle({
    of: [9, 42, 43],
    isOn: (device, made, id) =>
      device
        .read(itemSettingSelectors.itemMemberships, { itemIsrl: made.itemIsrl })
        ?.some(({ memberId }) => memberId === id),
    turn:
      (_, { itemIsrl, uuid }, id, isOn) =>
      (heard) =>
        isOn
          ? itemMembershipActions.inviteMembers({
              itemIsrl,
              invitedMembers: [User.fromJS({ id, isrl: createAgentIsrl(0, id) })],
              role: 'COL',
              ...heard,
            })
          : itemMembershipActions.deleteItemMemberships(
              [createAgentIsrl(0, id)],
              uuid,
              128,
              ...inOrder(heard),
            ),
  }),
  role: toggle({
    of: WITH_ROLE,
    // Undefined as long as the device doesn't list the member, so that nobody turns a role they
    // can't see. Otherwise it is on for 'S' and off for the 'COM' that the case starts with.
    isOn(device, made, id) {
      const member = memberOn(device, made, id);
      return member && member.role === 'S';
    },
    turn: (device, made, id, isOn) => (heard) => {
      const change = { id: memberOn(device, made, id)?.id, role: isOn ? 'S' : 'COM' };
      return itemMembershipActions.putItemMemberships([change], made.uuid, 128, ...inOrder(heard));
    },
  }),
  specialty: toggle({
    of: [
      '5a353bd3b41c5e18a088c40fe13d0cfe',
      '6b464ce4c52d4f29b199d51fe24e1dff',
      '5a353bd3b41c5e18a088c40fe13d0cfe',
    ],
    // The first and the third seat share a value here, as they do for settings. They belong to
    // different people, and such a choice concerns one person alone; the two devices of one person
    // must still differ.
    isOn: (device, _, of) => specialtiesOn(device)?.includes(of),
    turn: (device, _, of, isOn) => (heard) => {
      const others = (specialtiesOn(device) ?? []).filter((id) => id !== of);
      return recommendationActions.sendFilterPreferenceUpdates({
        filterPreference: { tagUuids: specialtiesOn(device) ?? [] },
        tags: (isOn ? [...others, of] : others).map((id) => ({ id })),
        ...heard,
      });
    },
    // The action is made without callbacks, so the wait is ended by hand before it goes out. A
    // visit thus doesn't wait for this answer.
    look: ({ alwaysCallback }) => {
      alwaysCallback();
      return recommendationActions.getOrCreateActiveFilterPreference();
    },
  }),
  setting: toggle({
    of: ['Impact', 'Invitations', 'Impact'],
    // Turned round: the toggle is on when the setting is disabled. Turning 'Impact' on therefore
    // sends it with `enabled: false`.
    isOn(device, _, of) {
      const setting = device.read(myUserSelectors.notificationPreferences).find(({ name }) => name === of);
      return setting && !setting.enabled;
    },
    turn: (device, _, of, isOn) => (heard) =>
      myUserActions.updateNotificationPreferences(
        device
          .read(myUserSelectors.notificationPreferences)
          .map((one) => (one.name === of ? { ...one, enabled: !isOn } : one)),
        ...inOrder(heard),
      ),
    look: (heard) => myUserActions.getNotificationPreferences(...inOrder(heard)),
  }),
};

/**
 * Opens the case as a person would, with fresh data, then the chat, then what concerns this person
 * alone. Most callers limit the wait by `patiently`, since under a trouble one of these answers
 * may stay out.
 */
const visit = async (device: Device, { itemIsrl, uuid: sagasUuid, chat_uuid: chatUuid }: Made) => {
  await device.ask((heard) =>
    createCaseActions.enterCreateCase({ itemIsrl, sagasUuid, refreshData: true, ...heard }),
  );
  device.dispatch(chatActions.joinRoom(chatUuid));
  await device.ask((heard) => chatActions.initializeChat({ chatUuid, ...heard }));
  for (const { look } of Object.values(TOGGLES)) if (look) await device.ask(look);
};

/** What befalls the calls of one person for some seconds. */
const TROUBLES: Record<string, JsonRecord> = {
  'the line hangs': { hang: true },
  'the line drops': { drop: true },
  'answers are lost': { lose_answer: true },
  'a proxy answers': { status: 502 },
  'calls take a second': { delay_ms: 1000 / SPEED },
  'calls take seven seconds': { delay_ms: 7000 / SPEED },
};

interface Seat {
  name: string;
  userId: number;
  /**
   * Picks the device from the shelf and the value of each toggle that is this seat's own.
   */
  place: 0 | 1 | 2;
  device: Device;
  /** Half written there, in place of what stood in that field. */
  typing?: { name: string; seen: string; half: string };
  /** The app starts, or somebody signs in. */
  isAway?: boolean;
  /**
   * Signed in again, but the case isn't open yet. The next step of this seat opens it and does
   * nothing else.
   */
  isOut?: boolean;
}

interface Message {
  /**
   * Given on the device before anything is sent, so a message can be found on each device by it,
   * even while it has no id from the service.
   */
  clientGeneratedId: string;
  by: Seat;
  /** In whose thread it was written. */
  follows?: string;
  /**
   * What must have become of it in the end. Deleting wins over archiving, whichever came first.
   */
  fate?: 'deletedAt' | 'archivedAt';
  /**
   * Set when sending failed at least once. The message may then arrive later than planned, so its
   * thread is no longer checked.
   */
  hasFailed?: boolean;
}

interface Call {
  n: number;
  at: string;
  kind: 'http' | 'socket';
  method: string;
  path: string;
  headers: Record<string, string>;
  user_id: number | null;
  body: unknown;
}
/**
 * Pings are left out, since they would count as calls that still go out at the end.
 */
const callsOf = async (): Promise<Call[]> =>
  (await service.control('GET', 'log')).filter(({ kind, path }: Call) => kind === 'http' && path !== '/ping');

/** Where each of these is written as a whole, so that of two who do so at the same time one replaces the other. */
const ADDRESSES: Record<string, string> = {
  title: '/title/',
  question: '/question/',
  choice: '/question/',
  tag: '/settings',
  specialty: '/filter-preference',
  setting: '/toggleable-preferences',
  message: '/messages/',
};
const SAME_TIME = 10_000;
const wereCrossed = (calls: Call[], address: string) => {
  // Any call that isn't a GET counts as a write. What matters is whether two logins wrote within
  // ten seconds, not whether they are two people. Writes at 0 s and 9 s are crossed, those at 0 s
  // and 10 s are not. A single such pair excuses the place for the whole story.
  const writes = calls.filter(({ method, path }) => method !== 'GET' && path.includes(address));
  return writes.some((one) =>
    writes.some(
      (other) =>
        one.headers['auth-token'] !== other.headers['auth-token'] &&
        Math.abs(Date.parse(one.at) - Date.parse(other.at)) < SAME_TIME,
    ),
  );
};

/**
 * Finds finished texts, which end in a full stop, and half written ones, which end in an ellipsis.
 * With the `g` flag, `match` returns all of them in the order in which they stand.
 */
const TEXT = /text \d+[.…]/g;

const play = async (seed: number) => {
  // Replaced at the start of each step, so the helpers below have to read this variable and must
  // not keep the dice of an earlier step.
  let throwDice = diceFrom(seed);
  await service.control('POST', 'reset');
  await service.control('POST', 'impact', { user_id: MAYA, net: 1000 });
  const made = await makeCase();
  const { chat_uuid: chatUuid, itemIsrl } = made;
  const begin = Date.now();
  const journal: string[] = [];
  const since = (time: number) => ((time - begin) / 1000).toFixed(1);
  const note = (line: string) => journal.push(`${since(Date.now())}  ${line}`);
  const faults = new Set<string>();
  // The same fault may turn up on many checks. It is reported once, and the journal shows the
  // moment it was first seen.
  const complain = (fault: string) => {
    if (!faults.has(fault)) note(`!! ${fault}`);
    faults.add(fault);
  };

  // The devices start side by side, each with a login of its own. The story begins only when all
  // of them have the case open.
  const seats = await Promise.all(
    SEATS.map(async ([name, userId], place): Promise<Seat> => {
      const device = (await shelf[place]?.startDevice(await service.signIn({ id: userId }))) as Device;
      await visit(device, made);
      return { name, userId, place: place as Seat['place'], device };
    }),
  );

  /** All that was written, where, and by whom. It is gone once somebody has seen it go. */
  const texts = new Map<
    string,
    { place: string; by?: Seat; isGone?: boolean; goneBy?: Seat; isPassing?: boolean }
  >();
  // Title, question and choice get the texts 1 to 3, the finding at position 3 gets 5, as 4 is the
  // message. They have no writer, so nobody is taken to be asked about their own text.
  for (const [at, place] of Object.keys(FIELDS).entries())
    texts.set(`text ${at === 3 ? 5 : at + 1}.`, { place });
  // New texts start at 11, clear of those that the case begins with. A number is used once, so a
  // text tells who wrote it and where.
  let count = 10;
  // Somebody has knowingly replaced or given up this text, so it need not be there in the end. A
  // text that isn't listed is ignored.
  const letGo = (text = '', goneBy: Seat) => {
    const known = texts.get(text);
    if (known) Object.assign(known, { isGone: true, goneBy, isPassing: false });
  };
  // Whoever writes over a text has seen it, so that one may go. If two both read “text 1.” and
  // write 11 and 12 over it, 1 is gone but 11 and 12 both stand. Unless a dialog then lets one of
  // them go, the end finds two texts for one place and complains.
  const keep = (place: string, by: Seat, seen: string | undefined, text: string) => {
    letGo(seen, by);
    texts.set(text, { place, by });
  };
  // The last wish for each toggle and seat, under a key such as `tag 1`.
  const turned = new Map<string, boolean>();
  const messages: Message[] = [];
  /** What was never left: nobody else may read it. */
  const halves = new Set<string>();

  const itemOn = ({ device }: Seat, { clientGeneratedId }: Message) =>
    device.read(chatSelectors.chatItemForId, { chatUuid, clientGeneratedId });
  // Resolves to whether it went well, and never treats a failure as a fault: under a trouble,
  // calls may fail. What counts is the state at the end.
  const ask = async ({ device, name }: Seat, what: string, make: Ask) => {
    note(`${name}: ${what}`);
    const { failure } = await device.ask(make);
    if (failure) note(`${name}: ${what} … failed: ${JSON.stringify(failure).slice(0, 150)}`);
    return !failure;
  };

  /** It goes on with what was kept; what was half written was left with it. */
  const breakOff = (seat: Seat) => {
    const { typing } = seat;
    if (!typing) return;
    // The app was given each keystroke and may send them after it starts again, so this half is no
    // longer forbidden to go out.
    halves.delete(typing.half);
    pages.get(seat.device)?.close();
    pages.delete(seat.device);
    // The editor's page stores what is half written: somebody may have read it, and put their own in its place.
    const isRead = !texts.get(typing.half)?.isPassing;
    // The half now stands as a text of its own in place of the one it replaced. If somebody had
    // already put theirs over it, `keep` has just forgotten that, so it is let go once more.
    keep(typing.name, seat, typing.seen, typing.half);
    if (isRead) letGo(typing.half, seat);
    seat.typing = undefined;
  };

  const away = async (seat: Seat, what: string, act: () => Promise<unknown>) => {
    note(`${seat.name}: ${what}`);
    // Whatever is being written is broken off before the device goes. `isAway` is set before the
    // first wait, so a caller that doesn't wait for all this can still see at once that the seat
    // is away.
    breakOff(seat);
    seat.isAway = true;
    await act();
    seat.isAway = false;
    note(`${seat.name}: … is back`);
  };

  const signIn = (seat: Seat) =>
    away(seat, 'signs in again', async () => {
      const { device, userId } = seat;
      // The logout keeps what was written, and the new login follows directly. What is unsent has
      // to survive this, as nobody has given it up.
      device.dispatch({ type: USER_LOGOUT.SUCCESS, payload: { keepsText: true } });
      device.dispatch(authActions.setToken(await service.signIn({ id: userId })));
      // Nobody gets past the login before that.
      const isTold = () => device.read(({ ERROR }) => ERROR?.error?.endsLogin);
      // Asks until the user is known. It also stops when a dialog says that this login has ended
      // too, since asking on would never succeed; that dialog is answered later with another
      // sign-in.
      while (!(await device.ask((heard) => myUserActions.getUser(heard))).success && !isTold());
      device.dispatch(connectSocket());
      // The case stays closed until there is something to do in it.
      seat.isOut = true;
    });

  const enterCase = (seat: Seat) =>
    away(seat, 'opens the case', async () => {
      // The seat counts as in the case even if the visit didn't end in time. The visit goes on by
      // itself, and deeds that need data the device lacks are skipped.
      await patiently(visit(seat.device, made));
      seat.isOut = false;
    });

  /** Somebody is asked something, and decides as it comes. */
  const answerDialog = (seat: Seat) => {
    const { device, name } = seat;
    const dialog = device.read(({ ERROR }) => ERROR?.error);
    if (!dialog) return;
    const said = `${dialog.title} ${dialog.message}`;
    // The dialog names the other person's text first and one's own second. A dialog without texts
    // leaves both empty.
    const [theirs = '', ours = ''] = said.match(TEXT) ?? [];
    const isChoice = dialog.buttons.length === 2;
    // One of two buttons is thrown for; otherwise the last button is pressed, which is the only
    // one if there is just one.
    const button = isChoice ? throwDice([0, 1]) : dialog.buttons.length - 1;
    note(`${name}: “${said}” → ${dialog.buttons[button]?.title}`);
    if (isChoice) {
      if (!ours) complain(`is asked about what nobody wrote: ${said}`);
      if (texts.get(theirs)?.by === seat) complain(`is asked whether their own text stays: ${said}`);
      // Suppose the dialog names 11 and then 12. The second button keeps one's own, so 11 goes and
      // 12 stands. The first gives up 12, and 11 stands again only if it was this seat that had
      // replaced it.
      letGo(button ? theirs : ours, seat);
      const stays = texts.get(button ? ours : theirs);
      // What is left as it is may have been replaced by somebody else since it was read.
      if (stays && (button || stays.goneBy === seat)) stays.isGone = false;
    }
    // The sign-in takes the place of the button here. It isn't waited for, but marks the seat as
    // away at once, so callers look at `isAway` again after a dialog.
    if (dialog.endsLogin) void signIn(seat);
    else dialog.buttons[button]?.onPress?.();
  };

  const write = ({ device }: Seat, name: string, before: string, after: string) => {
    const field = FIELDS[name] as Field;
    const action = field.writes(device, made, before, after);
    if (action) device.dispatch(action);
    return field;
  };
  const leaveField = (seat: Seat) => {
    const { typing, device } = seat;
    if (!typing) return;
    const { name, seen, half } = typing;
    // “text 11…” becomes “text 11.”. The half is replaced on the device before the save goes out,
    // so a half that is found in a call was sent too early.
    const text = half.replace('…', '.');
    seat.typing = undefined;
    const { leaves } = write(seat, name, half, text);
    // What the new text replaces is the one that was there before the typing began, not the half,
    // which was never listed as standing.
    keep(name, seat, seen, text);
    // Not waited for, so that the next steps happen while the save is under way. Should it fail,
    // the text still has to arrive in the end.
    void ask(
      seat,
      `leaves the ${name} with “${text}”`,
      leaves?.(device, made) ?? ((heard) => createCaseActions.saveCase({ itemIsrl, ...heard })),
    );
  };

  const enterField = (seat: Seat) => {
    const { device } = seat;
    const name = throwDice(Object.keys(FIELDS));
    const seen = FIELDS[name]?.reads(device, made);
    if (seen === undefined) return;
    count += 1;
    const half = `text ${count}…`;
    // Listed as gone from the start, as nobody expects a half to remain. `isPassing` tells that
    // nobody has put something over it yet, which `breakOff` asks for.
    texts.set(half, { place: name, by: seat, isGone: true, isPassing: true });
    // The editor's page stores findings as they are written.
    if (name !== 'finding') halves.add(half);
    note(`${seat.name}: writes “${half}” in place of “${seen}”`);
    write(seat, name, seen, half);
    seat.typing = { name, seen, half };
  };

  const anyMessage = (seat: Seat, isMeant: (item: ChatItem, message: Message) => boolean) => {
    // Only what this device shows can be acted upon. A message that was deleted elsewhere may
    // still be among these if the device hasn't heard of it.
    const shown = messages.filter((message) => {
      const item = itemOn(seat, message);
      return item && !item.deletedAt && !item.archivedAt && isMeant(item, message);
    });
    const message = shown.length > 0 ? throwDice(shown) : undefined;
    return message && { message, item: itemOn(seat, message) as ChatItem };
  };

  const DEEDS: Record<string, (seat: Seat) => unknown> = {
    'writes a text': enterField,
    async 'writes a message'(seat) {
      count += 1;
      const text = `text ${count}.`;
      const newChatItem = ChatItem.fromJS({ message: text, chatUuid });
      const clientGeneratedId = newChatItem.clientGeneratedId as string;
      // Two times in three the newest message is answered, which makes quick replies in one thread
      // likely. If this device doesn't show it, or it failed there, the new message starts a
      // thread of its own.
      const latest = throwDice([true, true, false]) && messages.at(-1);
      const before = anyMessage(
        seat,
        ({ status }, one) => status !== ChatItemStatus.FAILED && (!latest || one === latest),
      );
      const message: Message = { clientGeneratedId, by: seat, follows: before?.message.clientGeneratedId };
      messages.push(message);
      // A message is a place of its own, under its id. Later corrections replace one text by
      // another in that place, just as in a field.
      keep(clientGeneratedId, seat, undefined, text);
      // Whoever has more to say does so at once.
      if (throwDice([true, false]))
        setTimeout(() => !seat.isAway && !seat.isOut && DEEDS['writes a message']?.(seat), 500);
      const isSent = await ask(seat, `sends “${text}” after “${before?.item.message}”`, (heard) =>
        before
          ? chatActions.createThreadedChatItem({
              chatUuid,
              newChatItem,
              siblingChatItem: before.item,
              ...heard,
            })
          : chatActions.createNewChatItem({ chatUuid, newChatItem, ...heard }),
      );
      // Once set, it stays: a later success doesn't undo that the message came late.
      message.hasFailed ||= !isSent;
    },
    'corrects a message'(seat) {
      // Both devices of a person may correct their messages. The id has to be there already, since
      // `Number` makes NaN of undefined and 0 of null, and neither is above 0.
      const { message, item } =
        anyMessage(seat, ({ id }, { by }) => by.userId === seat.userId && Number(id) > 0) ?? {};
      if (!message || !item) return;
      count += 1;
      const text = `text ${count}.`;
      keep(message.clientGeneratedId, seat, item.message ?? undefined, text);
      const change = { chatUuid, itemId: item.id as number, data: { message: text }, seen: item };
      void ask(seat, `corrects “${item.message}” to “${text}”`, (heard) =>
        chatActions.updateChatItem({ ...change, ...heard }),
      );
    },
    'deletes a message'(seat) {
      // No id is asked for here, so a message can also be deleted while it is still being sent.
      const { message, item } = anyMessage(seat, (_, { by }) => by.userId === seat.userId) ?? {};
      if (!message) return;
      message.fate = 'deletedAt';
      void ask(seat, `deletes “${item?.message}”`, (heard) =>
        chatActions.deleteChatItem({ chatUuid, chatItem: item, ...heard }),
      );
    },
    'archives a message'(seat) {
      const { message, item } = anyMessage(seat, ({ id }) => Number(id) > 0) ?? {};
      if (!message) return;
      // Another device may have deleted it without this one knowing. The deletion then stays the
      // fate that is checked.
      message.fate ??= 'archivedAt';
      void ask(seat, `archives “${item?.message}”`, (heard) =>
        chatActions.archiveChatItem({ chatUuid, chatItem: item, ...heard }),
      );
    },
    ...Object.fromEntries(
      Object.entries(TOGGLES).map(([name, { of, isOn, turn }]) => [
        `turns a ${name}`,
        ({ device, place, ...seat }: Seat) => {
          const now = isOn(device, made, of[place]);
          if (now === undefined) return;
          const next = !now;
          const make = turn(device, made, of[place], next);
          // Noted before the answer is known. A wish whose call fails still has to come true once
          // the line is good, or be complained about.
          turned.set(`${name} ${place}`, next);
          void ask({ device, place, ...seat }, `turns ${name} ${of[place]} ${next ? 'on' : 'off'}`, make);
        },
      ]),
    ),
  };

  const ACCIDENTS: Record<string, (seat: Seat) => unknown> = {
    ...Object.fromEntries(
      Object.entries(TROUBLES).map(([name, fault]) => [
        name,
        ({ userId }: Seat) => {
          // The trouble is tied to the person, so it befalls both devices of whoever has two.
          const seconds = throwDice([3, 5, 20]);
          note(`user ${userId}: ${name} for ${seconds} s`);
          const match = throwDice(['', 'P', 'GET']);
          return service.control('POST', 'fault', {
            match,
            user_id: userId,
            for_ms: seconds * 1000,
            ...fault,
          });
        },
      ]),
    ),
    'the device finds itself offline'(seat) {
      note(`${seat.name}: is offline`);
      // Only the app's own idea of the line changes, as the service still answers. The story
      // itself sets this right again only after the last step.
      seat.device.dispatch(connectionChange(false));
    },
    'the live line ends'({ userId }) {
      note(`user ${userId}: the live line ends`);
      return service.control('POST', 'socket', { do: 'drop', user_id: userId });
    },
    'the login ends'({ userId }) {
      note(`user ${userId}: the login ends`);
      const { tokens } = service.getState();
      // All logins of this person end at the service, on both devices where there are two. The
      // devices learn of it by themselves, with a later call.
      for (const [login, id] of tokens) if (id === userId) tokens.delete(login);
    },
    'the app ends'(seat) {
      void away(seat, 'starts the app anew', async () => {
        await seat.device.reload(false);
        // Half the time the case isn't opened again, so that what was kept has to go out without
        // it.
        if (throwDice([true, false])) await patiently(visit(seat.device, made));
      });
    },
  };

  const OFTEN = ['writes a text', 'writes a message'];
  // Each of the two frequent deeds is listed three times and the other ten once, so a text is
  // begun in up to 3 of 16 throws. An empty `ONLY` matches every name.
  const deeds = [...OFTEN, ...OFTEN, ...Object.keys(DEEDS)].filter((name) =>
    name.match(process.env.ONLY ?? ''),
  );
  // The pattern used by default matches only an empty name, so no accident is left out.
  const accidents = Object.keys(ACCIDENTS).filter((name) => !name.match(process.env.WITHOUT ?? '^$'));
  for (let step = 0; step < STEPS; step += 1) {
    // Each step is the same whatever came of those before it.
    throwDice = diceFrom(seed * 1000 + step);
    // All dice of a step are thrown before anything is done, so they depend on the seed and the
    // step alone. Step 3 of seed 7 starts its dice from 7003.
    const seat = throwDice(seats);
    const what = throwDice(deeds);
    const accident = throwDice(accidents);
    // One step in five is an accident. The dice are thrown even when `CALM` is set, so the pause
    // that follows is the same with and without it.
    const isAccident = throwDice([true, false, false, false, false]) && !process.env.CALM;
    const pause = throwDice([0, 0, 100, 1000, 3000, 12_000]);
    if (!seat.isAway) answerDialog(seat);
    // Asked again, since the answer to a dialog may have started a sign-in. After that the order
    // decides: an open text is finished before the case is reopened or anything new is begun.
    if (!seat.isAway) {
      if (isAccident) await ACCIDENTS[accident]?.(seat);
      else if (seat.typing) leaveField(seat);
      else if (seat.isOut) void enterCase(seat);
      else void DEEDS[what]?.(seat);
    }
    await pass(pause);
  }

  note('the line is good from here on');
  await service.control('POST', 'fault');
  // Everybody hears that the line is back, and whatever is half written is finished. Nothing new
  // is begun after this.
  for (const seat of seats) {
    seat.device.dispatch(connectionChange(true));
    if (!seat.isAway) answerDialog(seat);
    if (!seat.isAway) leaveField(seat);
  }
  // Messages without an id from the service. Those that were deleted before they went out don't
  // count, as they need not go any more.
  const unsentOn = ({ device }: Seat) =>
    device.read(chatSelectors.chatItems, { chatUuid }).filter(({ id, deletedAt }) => !id && !deletedAt);
  const settle = async () => {
    for (const seat of seats) {
      if (seat.isAway) continue;
      answerDialog(seat);
      for (const item of unsentOn(seat)) {
        // Those that haven't failed are still on their way, and a second send could double them.
        if (item.status !== ChatItemStatus.FAILED) continue;
        // It goes on its own where what it answered was not there yet.
        for (const one of messages) one.hasFailed ||= one.clientGeneratedId === item.clientGeneratedId;
        void ask(seat, `sends “${item.message}” again`, (heard) =>
          chatActions.resendChatItem({ chatUuid, resendChatItem: item, ...heard }),
        );
      }
    }
    await pass(500);
    // Settled means that everybody is back and no device has an own step or an unsent message
    // left.
    return seats.every(
      (seat) => !seat.isAway && Object.keys(seat.device.read(ownSteps)).length + unsentOn(seat).length === 0,
    );
  };
  // One limit for both rounds below. Each round settles at least once even if the time is up, and
  // what is then left over is reported as a fault.
  const end = Date.now() + 60_000;
  // Whose login has ended without a call hears of it; whoever was away then does so afterwards.
  for (const _ of [1, 2]) {
    await Promise.all(
      seats.map(({ device }) => patiently(device.ask((heard) => myUserActions.getUser(heard)))),
    );
    while (!(await settle()) && Date.now() < end);
  }
  for (const seat of seats) {
    const { name, device, isAway } = seat;
    if (isAway) complain(`${name} is never back`);
    for (const { message, status } of unsentOn(seat)) complain(`${name}: “${message}” is unsent: ${status}`);
    for (const steps of Object.values(device.read(ownSteps)))
      for (const step of Object.values(steps)) complain(`${name}: is left: ${JSON.stringify(step)}`);
  }

  // The last call before twelve quiet seconds. Anything with a higher number went out after all
  // seemed settled.
  const last = (await callsOf()).at(-1)?.n ?? 0;
  await pass(12_000);
  const calls = await callsOf();
  const often = new Map<string, number>();
  for (const { method, path } of calls) {
    const call = `${method} ${path}`;
    often.set(call, (often.get(call) ?? 0) + 1);
    // Compared with exactly 100, so that a call is reported once, however often it follows.
    if (method !== 'GET' && often.get(call) === 100)
      complain(`the same call goes out again and again: ${call}`);
  }
  const late = calls.filter(({ n }) => n > last);
  // A few reads may still happen by themselves, up to 50 of them. A single write is one too many.
  if (late.some(({ method }) => method !== 'GET') || late.length > 50)
    complain(`calls still go out: ${late.length}, such as ${late.at(-1)?.method} ${late.at(-1)?.path}`);
  // Looks through all bodies for halves that were never left. Those of an app that ended have been
  // taken off the list, and findings never were on it.
  for (const { method, path, body } of calls)
    for (const half of JSON.stringify(body ?? '').match(TEXT) ?? [])
      if (halves.has(half)) complain(`a half word went out: ${half} in ${method} ${path}`);
  if (process.env.TRACE)
    for (const { at, method, path, user_id, body } of calls)
      journal.push(
        `${since(Date.parse(at))}  (${user_id}: ${method} ${path} ${method === 'GET' ? '' : JSON.stringify(body)})`,
      );
  // Places without an address are never excused. With `RACES` set none are, and each loss by
  // writing at the same time counts as a fault.
  const isCrossed = (place: string) =>
    !process.env.RACES && Boolean(ADDRESSES[place]) && wereCrossed(calls, ADDRESSES[place] ?? '');

  // Everybody reads the case anew, and a dialog that comes up now is still answered. The texts
  // that must be there are therefore gathered only afterwards.
  for (const seat of seats) {
    await patiently(visit(seat.device, made));
    answerDialog(seat);
  }
  const last2 = [...texts].filter(([, { isGone }]) => !isGone);
  for (const seat of seats) {
    const { device, name, userId } = seat;
    const shows = (place: string, text?: string | null, kind = place) => {
      // Exactly one text may stand for a place, and it has to be the one shown. Two that stand
      // mean that one was replaced without anybody being told. `kind` is needed for messages,
      // whose place is an id and not a key of `ADDRESSES`.
      const left = last2.filter(([, one]) => one.place === place).map(([one]) => one);
      if ((left.length !== 1 || left[0] !== text) && !isCrossed(kind))
        complain(
          `${name}: the ${place} reads “${text}”, and these have gone unseen: ${left.filter((one) => one !== text)}`,
        );
    };
    for (const [place, field] of Object.entries(FIELDS)) shows(place, field.reads(device, made));
    for (const message of messages) {
      const item = itemOn(seat, message);
      const { fate, clientGeneratedId, follows, hasFailed } = message;
      if (fate === 'deletedAt') {
        // A device may have dropped the deleted message or still hold it marked as deleted; both
        // are right.
        if (item && !item.deletedAt) complain(`${name}: “${item.message}” is still there`);
        continue;
      }
      if (item) shows(clientGeneratedId, item.message, 'message');
      else complain(`${name}: a message of ${message.by.name} is nowhere: ${clientGeneratedId}`);
      if (fate && !item?.archivedAt) complain(`${name}: “${item?.message}” is not archived`);
      const before = messages.find((one) => one.clientGeneratedId === follows);
      const above = before && itemOn(seat, before);
      // An answer has to be in the same thread as the message it follows. This isn't asked where
      // either of them failed to go out at first, or where the earlier one was to be deleted or
      // archived.
      if (above && !hasFailed && !before.hasFailed && !before.fate && above.parentId !== item?.parentId)
        complain(`${name}: “${item?.message}” is not in the thread of “${above.message}”`);
    }
    for (const [key, isOn] of turned) {
      // `setting 2` becomes the kind and the place, so the name of a toggle must not contain a
      // space.
      const [kind = '', place] = key.split(' ');
      const { of, isOn: read, look } = TOGGLES[kind] as Toggle;
      // What concerns one person alone is looked for only on that person's devices: `setting 2` on
      // his phone, `setting 0` on both of hers.
      if (look && seats[Number(place)]?.userId !== userId) continue;
      if (read(device, made, of[Number(place) as 0]) !== isOn && !isCrossed(kind))
        complain(
          `${name}: the ${kind} ${of[Number(place)]} of ${seats[Number(place)]?.name} is not ${isOn ? 'on' : 'off'}`,
        );
    }
  }

  const posting = {
    itemIsrl,
    title: '',
    isTitleProposed: true,
    tags: [],
    isAnonymous: false,
    panelSize: 1,
    impactCost: 20,
    groupIds: [],
    askedIn: {},
  };
  for (const { device, name, userId } of seats) {
    // The creator's devices post one after the other, so the second posts a case that the first
    // may have posted already. The other member only saves.
    const heard = await Promise.race([
      device.ask((callbacks) =>
        userId === KOFI
          ? createCaseActions.saveCase({ itemIsrl, ...callbacks })
          : orderActions.postCase({ ...posting, ...callbacks }),
      ),
      pass(60_000),
    ]);
    const { success, failure } = heard ?? {};
    note(`${name}: posts: ${JSON.stringify(success ?? failure)?.slice(0, 200)}`);
    // A success, a failure that lists errors, or an open dialog is enough. A failure without a
    // reason counts as silence, as does no answer within a minute.
    const isTold = success || (failure as { errors?: unknown[] } | undefined)?.errors?.length;
    if (!isTold && !device.read(({ ERROR }) => ERROR?.error)) complain(`${name}: “Post” says nothing`);
  }
  for (const { device } of seats) await device.close();
  return { faults: [...faults], journal };
};

test.each(Array.from({ length: COUNT }, (_, place) => FIRST + place))(
  'whatever happens, nobody loses anything unseen (SEED=%i)',
  async (seed) => {
    const { faults, journal } = await play(seed);
    // The seconds at the start of each line put the journal in order, because the traced calls are
    // added only after the story has ended.
    expect(
      faults,
      `SEED=${seed}\n${journal.sort((one, other) => Number.parseFloat(one) - Number.parseFloat(other)).join('\n')}`,
    ).toEqual([]);
  },
);
