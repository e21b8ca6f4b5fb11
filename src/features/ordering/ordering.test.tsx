/*
 * Drives the order form for a case the way a user would, against a service that runs within the
 * tests, and checks what the user is told, what the service received and what it holds afterwards.
 * Apart from the panel input's own test, the tests begin with `open`, which makes a case on the
 * service, loads it into a signed-in store and draws the form; they then click through `press` and
 * read requests back with `posted` and records with `held`. Many of them make the service refuse,
 * drop, delay or lose the answer to a request, to show that a repeated press neither pays twice
 * nor makes a second case. Service and callback mocks are shared by the tests, so the order of
 * faults, presses and waits within a test matters.
 */
import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import type { Store } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { emitDeviceEvent } from '@/base/device/events';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { groupActions } from '@/domain/agents/actions';
import { createCaseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { itemActions } from '@/domain/items/actions';
import { myUserActions } from '@/domain/myUser/actions';
import { noteActions } from '@/domain/notes/actions';
import { orderActions } from '@/domain/orders/actions';
import { CaseWorkspaceContext } from '@/features/prompts/CaseWorkspaceContext';
import { Group } from '@/models/group';
import { isrlUtils } from '@/models/isrl';
import type { ItemSetting } from '@/models/itemSetting';
import { MediaItem } from '@/models/media';
import { Tag } from '@/models/tag';
import { MainNavigationService } from '@/navigation/service';
import { appInfoActions } from '@/runtime/appInfo/actions';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import { ownSteps } from '@/runtime/steps/slice';
import { ErrorDialogContainer } from '@/ui/dialog/ErrorDialogContainer';
import { CvnToast } from '@/ui/overlay/CvnToast';
import { showError, showFailure } from '@/ui/overlay/failures';
import { questionsOf } from '../../../service/areas/insights/records';
import { isrlText } from '../../../service/isrl';
import { serveApp, startAgain, startSignedIn } from '../../../service/testApp';
import { AgentPanelInput } from './AgentPanelInput';
import { AgentPanelModal } from './AgentPanelModal';
import { ItemOrder } from './ItemOrder';
import { ItemOrderModal } from './ItemOrderModal';
import { ItemOrderScreen } from './ItemOrderScreen';
import type { ItemOrderProps } from './itemOrderProps';

// With these two functions mocked, the tests read what the user was told from the calls to
// `showError` and `showFailure` and not from the screen.
vi.mock('@/ui/overlay/failures');

const service = await serveApp();
const [onOrderSuccess, setErrors] = [vi.fn(), vi.fn()];
// `onOrderSuccess` and `setErrors` are made once for the whole module, so checks such as
// `toHaveBeenCalledOnce` hold only because their calls are forgotten here.
beforeEach(() => void vi.clearAllMocks());

// A raised offer is refused for a moment, which must not run out on a slow machine.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'performance'] }));
// Just `Date` and `performance` are faked. Timeouts stay real, so `waitFor` and `findByRole` can
// still poll, while the faked time stands still during a test.
afterEach(() => void vi.useRealTimers());

/**
 * Makes a case of user 7 with one question and user 12 as second member, sets the balance to
 * `net`, and draws the form once item and prices have been asked for. `status` decides the path a
 * test takes: a draft (`DR`) is ordered itself, while ordering from a published case (`PUB`) makes
 * a new one. `draw` is called anew for each rendering, so a test can wrap the form or change its
 * props between two openings.
 */
const open = async (
  status: string,
  net: number,
  draw = (props: ItemOrderProps) => <ItemOrder {...props} />,
  type = 'CC',
) => {
  await service.control('POST', 'players', { do: 'hold' });
  await service.control('POST', 'impact', { user_id: 7, net });
  const made = await service.control('POST', 'cases', {
    title: 'Fever',
    item_type: type,
    status,
    creator_id: 7,
    members: [{ user_id: 12, role: 'M' }],
    questions: [{ title: 'Which tests?' }],
  });
  const itemIsrl = isrlUtils.fromString(made.isrl);
  // The question's identifier is looked up in the service's own state; the case was made with a
  // single question, so the first is the one.
  const questionIsrl = isrlUtils.fromAny(questionsOf(service.getState(), made.uuid)[0]?.isrl);
  let store = await startSignedIn(service);
  await new Promise<void>((alwaysCallback) =>
    store.dispatch(itemActions.getItem({ itemIsrl, alwaysCallback })),
  );
  // Prices are waited for before the first rendering, because a form that opens without them
  // starts from another offer.
  await new Promise((alwaysCallback) => store.dispatch(orderActions.getOrderPricing({ alwaysCallback })));
  const show = () =>
    render(
      <Provider store={store}>
        <CaseWorkspaceContext value={{ setErrors, setPrompt: vi.fn() }}>
          {draw({ title: 'What causes this fever?', itemIsrl, questionIsrl, onOrderSuccess })}
        </CaseWorkspaceContext>
        <ErrorDialogContainer />
      </Provider>,
    );
  let { unmount } = show();
  // Closes the form and draws it again with the same store, so what it shows afterwards can't come
  // from component state. Unmounting comes first, as two forms on the screen would make lookups
  // such as the one for Post ambiguous.
  const openAgain = () => {
    unmount();
    ({ unmount } = show());
  };
  // `show` reads the variable `store`, so assigning it here is enough for the next rendering to
  // use the new one. The `store` that `open` returned is still the old one; after a restart a test
  // has to use the one returned here.
  const restart = async () => {
    store = await startAgain();
    openAgain();
    return store;
  };
  return { store, itemIsrl, ...made, chatUuid: made.chat_uuid, openAgain, restart };
};

/**
 * Waits for the button to appear and fails if two have the same name. It doesn't wait for what the
 * click sets off, so callers follow it with `waitFor`.
 */
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));
/**
 * Gives the POST requests whose path ends with `end`. Requests that were refused, dropped or are
 * still held count as well, so this tells what was attempted, not what succeeded.
 */
const posted = async (end: string) =>
  (await service.control('GET', 'log')).filter(
    ({ method, path }: { method?: string; path?: string }) => method === 'POST' && path?.endsWith(end),
  );

/**
 * Loads the note into the store and returns once the callback has come. It runs within `act`
 * because the form is on the screen by then and may redraw.
 */
const fetchNote = (store: Pick<Store, 'dispatch'>, noteUuid: string) =>
  act(
    () =>
      new Promise<void>((alwaysCallback) =>
        store.dispatch(noteActions.getNote({ noteUuid, alwaysCallback })),
      ),
  );

test('a draft is ordered once, for all that the balance holds, and keeps its title and tags', async () => {
  const { store, itemIsrl, uuid, note_uuid: noteUuid } = await open('DR', 135);
  await fetchNote(store, noteUuid);
  // Whoever presses Post sees what it costs.
  screen.getByText('135');
  // The second press comes without any wait, while the first order is still on its way, and must
  // not lead to another one.
  await press('Post');
  await press('Post');
  // The tags of the order arrive while it is out.
  const setting = itemSettingSelectors.itemSetting(store.getState(), { itemIsrl }) as ItemSetting;
  // Only the tags differ from the setting in the store. They arrive in the middle of the order, so
  // finishing the order must not write back an older setting without them.
  const tagged = { ...setting, tags: [Tag.fromJS({ name: 'Malaria' })] };
  act(() => {
    store.dispatch(itemMembershipActions.updateItemSettingSuccess(tagged, itemIsrl?.objectUuid ?? ''));
  });
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledWith({ itemIsrl }));
  // Arrays have to match in length here, so a second order would fail the test. Three experts at
  // 45 each make 135, which is the whole balance and leaves 0.
  expect(await posted('/order')).toMatchObject([
    {
      body: {
        order_parameters: { expected_price: 135, num_fulfilled_offers_requested: 3 },
        finalize_order: true,
      },
    },
  ]);
  expect(getImpactNet(store.getState())).toBe(0);
  expect(itemSettingSelectors.isDraft(store.getState(), { itemIsrl })).toBe(false);
  expect(itemSettingSelectors.itemTags(store.getState(), { itemIsrl })).toEqual(tagged.tags);
  expect(held(uuid).title).toBe('Fever');
});

/**
 * Reads a case as the service holds it, not as the client believes it to be, in a form that is
 * easy to compare: `hidden` or `shown` for the first two members, text or picture paths for
 * findings, and status with title for questions. Tests further up may use it, since their bodies
 * run after the module has been evaluated.
 */
const held = (uuid: string) => {
  const item = service.getState().cases.get(uuid);
  return {
    title: item?.note.title,
    tags: item?.tag_ids,
    names: item?.members.slice(0, 2).map(({ is_anonymous }) => (is_anonymous ? 'hidden' : 'shown')),
    findings: item?.note.findings.map(({ text, media }) => text || media.map(({ original }) => original)),
    questions: questionsOf(service.getState(), uuid).map(({ status, title }) => `${status} ${title}`),
  };
};

/**
 * Opens a draft whose form brings along a text and a picture to be added, so that placing the
 * order takes several writes before the order itself, and each can fail on its own.
 */
const openWithFindings = () =>
  open('DR', 500, (props) => (
    <ItemOrder {...props} initialFindings={[{ text: MESSAGE }, { media: [PICTURE] }]} />
  ));

/**
 * The switch is toggled, not set: names end up hidden only if it was off before. A test that calls
 * this twice has to discard the first entries in between.
 */
const fillIn = () => {
  fireEvent.change(screen.getByLabelText('Title'), { target: { value: 'Fever after a journey' } });
  fireEvent.click(screen.getByRole('switch'));
};

/**
 * The title and the state of the switch that hides names, as the form shows them now.
 */
const shown = () => [
  screen.getByLabelText<HTMLTextAreaElement>('Title').value,
  screen.getByRole<HTMLInputElement>('switch').checked,
];

/**
 * The tag, the bare `<` and `>` and the line break are there on purpose: the text has to reach the
 * service exactly as it is, neither escaped nor stripped.
 */
const MESSAGE = '<agent isrl="CAEQABgAIAw=" ovh="">@Samuel</agent>, K <3.5\n• Na >150';
const PICTURE = MediaItem.fromJS({ id: 'ecg', original: '/media/ecg.png' });

// Each row gives the request that fails, how it fails, and how many orders had been sent by then.
// The first three fail ahead of the order, hence 0; the last two hit the order itself, hence 1.
// With `lose_answer` the service does the work and the answer alone is missing, so a retry that
// blindly sent the pictures again would add them twice.
test.each([
  ['its names can’t be hidden', 'PUT /api/v1/128/', { errors: [{ title: 'Down' }] }, 0],
  ['its pictures are refused', 'POST /api/v1/NOTE/finding/', { errors: [{ title: 'Down' }] }, 0],
  ['the answer to its pictures is lost', 'POST /api/v1/NOTE/finding/', { lose_answer: true }, 0],
  ['its order is refused', 'POST /market', { errors: [{ title: 'Down' }] }, 1],
  ['its order does not arrive', 'POST /market', { drop: true }, 1],
])(
  'when %s, a case is paid for once it is complete, and has everything once',
  async (_, match, fault, orders) => {
    const { uuid, note_uuid, itemIsrl } = await openWithFindings();
    fillIn();
    // The note's identifier is not known until the case is made, so the table holds the word NOTE
    // in its place.
    await service.control('POST', 'fault', { match: match.replace('NOTE', note_uuid), ...fault });
    await press('Post');
    await waitFor(() => expect(showFailure).toHaveBeenCalled());
    expect(await posted('/order')).toHaveLength(orders);
    // The form is busy until the failed attempt has ended, and a press before that could be lost.
    // `ariaDisabled` is a string or null, so this passes once the attribute is gone; even the text
    // "false" would count as set.
    await waitFor(() => expect(screen.getByRole('button', { name: 'Post' }).ariaDisabled).toBeFalsy());
    // An empty fault lifts the one set before, so the second press meets a working service.
    await service.control('POST', 'fault', {});
    await press('Post');
    await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledWith({ itemIsrl }));
    // The list of findings is compared in full, so a text or picture that was stored by both
    // attempts would show up as an extra entry.
    expect(held(uuid)).toMatchObject({
      title: 'Fever after a journey',
      names: ['hidden', 'hidden'],
      findings: [MESSAGE, ['/media/ecg.png']],
      questions: ['F Which tests?'],
    });
  },
);

test('a tag that was typed last goes along with a press on Post, and what would come too late can’t be typed', async () => {
  const { store, itemIsrl } = await open('DR', 135);
  const field = await screen.findByRole('combobox');
  // The tag is typed but never confirmed, so it exists in the field alone when Post is pressed,
  // and the press has to pick it up.
  fireEvent.change(field, { target: { value: 'Malaria' } });
  await press('Post');
  expect(screen.getByLabelText('Title')).toHaveProperty('readOnly', true);
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalled());
  const tags = itemSettingSelectors.itemTags(store.getState(), { itemIsrl });
  expect(tags?.map(({ name }) => name?.toLowerCase())).toContain('malaria');
});

test('a form that was closed halfway is gone on with, and begins anew once it is given up or has gone out', async () => {
  const { uuid, itemIsrl, openAgain, restart } = await openWithFindings();
  const untouched = shown();
  fillIn();
  await press('Cancel');
  openAgain();
  expect(shown()).toEqual(untouched);

  // Cancel threw the first entries away, so the form is filled in again. This time it is left
  // without Cancel, and the entries have to come back even in a new store.
  fillIn();
  await restart();
  expect(shown()).toEqual(['Fever after a journey', true]);
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledWith({ itemIsrl }));
  expect(held(uuid)).toMatchObject({ title: 'Fever after a journey', names: ['hidden', 'hidden'] });
  openAgain();
  // Who is hidden in the case stays so with its next question.
  expect(shown()).toEqual([untouched[0], true]);
});

test('whoever is hidden where a question was asked is so in its new case, also when the form opened before that was known', async () => {
  const { store, itemIsrl, uuid } = await open('PUB', 500);
  const { id = 0 } = itemSettingSelectors.myItemMembership(store.getState(), { itemIsrl }) ?? {};
  // The membership changes while the form is on the screen, so its switch has to follow the store
  // and can't keep the value it started with.
  act(() => void store.dispatch(itemMembershipActions.putItemMembershipIsAnonymous(id, true, uuid)));
  expect(shown()[1]).toBe(true);
  // A published case takes two presses: Post, and then Okay to agree to a new case.
  for (const step of ['Post', 'Okay']) await press(step);
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  expect(held(onOrderSuccess.mock.calls[0]?.[0].itemIsrl.objectUuid).names?.[0]).toBe('hidden');
});

/**
 * Unlike `held` or `MESSAGE`, this is read while the module loads, by the table below, so it has
 * to be defined above it. `open` has a variable of the same name, which is a different question
 * reference.
 */
const questionIsrl = isrlUtils.fromString(isrlText('question', 2));

// Each row gives the status of the case, the props with which the form is opened the second time,
// and the title and switch expected then. In the second row the case's own title went from "Fever"
// to "Fever and a rash in June" in between, so the typed title yields, but the choice to hide
// names stays.
test.each<[string, string, Partial<ItemOrderProps>, ReturnType<typeof shown>]>([
  [
    'holds for the next question of a draft, which goes out as a whole',
    'DR',
    { questionIsrl, title: 'And if he smokes?', ownTitle: 'Fever' },
    ['Fever after a journey', true],
  ],
  [
    'gives way to a title that the case has got since',
    'DR',
    { title: 'Fever and a rash in June', ownTitle: 'Fever and a rash in June' },
    ['Fever and a rash in June', true],
  ],
  [
    'is nothing to the next question of a published case, which gets a case of its own',
    'PUB',
    { questionIsrl, title: 'And if he smokes?' },
    ['And if he smokes?', false],
  ],
])('what was filled in %s', async (_, status, later, expected) => {
  // The props in `asked` are spread last and read at each rendering, so assigning the variable
  // before `openAgain` is what changes them.
  let asked: Partial<ItemOrderProps> = { ownTitle: status === 'DR' ? 'Fever' : undefined };
  const { openAgain } = await open(status, 500, (props) => <ItemOrder {...props} {...asked} />);
  fillIn();
  asked = later;
  openAgain();
  expect(shown()).toEqual(expected);
});

test('a conversation with the AIs is offered at the price of the case that it becomes', async () => {
  const { itemIsrl } = await open('DR', 500, undefined, 'D');
  // The case is of type `D`, yet the offer is 45, the same as for the `CC` draft that costs 135
  // for three experts.
  expect(screen.getByLabelText('Impact offer per expert:')).toHaveProperty('value', '45');
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledWith({ itemIsrl }));
});

test('prices that come after the form raise its offer to the least that is taken, which nobody has chosen', async () => {
  const { store, openAgain } = await open('DR', 500);
  // Sets the price while the form is open; without an argument it removes the prices, as if they
  // had not arrived yet.
  const price = (CC?: number) =>
    act(
      () =>
        void store.dispatch(
          orderActions.setOrderPricing({ orderPricing: CC ? { finalPricing: { CC } } : null }),
        ),
    );
  const offer = () => screen.getByLabelText<HTMLInputElement>('Impact offer per expert:');
  price();
  openAgain();
  expect(offer().value).toBe('25');
  // The form opened at 25 for want of prices. As 90 is now the least that is taken, the offer goes
  // up to exactly 90.
  price(90);
  expect(offer().value).toBe('90');
  // Nobody typed the 90, so it is not kept. The form opens afresh from the new price of 30 and
  // offers 55. The 70 typed below, by contrast, is a choice and outlasts the reopening.
  price(30);
  openAgain();
  expect(offer().value).toBe('55');
  fireEvent.change(offer(), { target: { value: '70' } });
  openAgain();
  expect(offer().value).toBe('70');
});

test('where groups and steps of the offer are on, the order goes to the group, at the offer that was set', async () => {
  emitDeviceEvent('flags', { ITEM_ORDER_TARGET_GROUPS: true, ITEM_ORDER_IMPACT_INCREMENT_BUTTONS: true });
  // The flags are set outside the store that `open` makes, so they are taken back at the end and
  // don't carry over into later tests.
  onTestFinished(() => act(() => emitDeviceEvent('flags', {})));
  const toast = vi.spyOn(CvnToast.prototype, 'show').mockImplementation(() => undefined);
  onTestFinished(() => toast.mockRestore());
  const { store, openAgain } = await open('DR', 500);
  // The group reaches the store after the first rendering, so the form is opened again to start
  // out with it.
  store.dispatch(groupActions.updateGroups([Group.fromJS({ id: 1, fullName: 'Heart team' })]));
  openAgain();
  fireEvent.click(screen.getByText('Heart team'));
  expect(toast).toHaveBeenCalledOnce();
  const offer = screen.getByLabelText('Impact offer per expert:');
  const seen: unknown[] = [];
  // From 45 the offer falls by 5 with each press: five presses reach 20, the sixth changes
  // nothing, and one press up gives 25. Three experts at 25 make the expected price of 75 below.
  for (const name of [...Array(6).fill('Offer less'), 'Offer more']) {
    await press(name);
    seen.push(offer.getAttribute('value'));
  }
  // No expert works for less than 20.
  expect(seen).toEqual(['40', '35', '30', '25', '20', '20', '25']);
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  expect(await posted('/order')).toMatchObject([
    { body: { order_parameters: { expected_price: 75, group_ids: [1] } } },
  ]);
});

test('who may not ask experts is invited to the pilot, and orders nothing', async () => {
  emitDeviceEvent('flags', { ITEM_ORDER_REQUEST_EXPERTS: false });
  onTestFinished(() => act(() => emitDeviceEvent('flags', {})));
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined);
  onTestFinished(() => navigate.mockRestore());
  // Passes for a screen that has the focus. `addListener` has to return a function, since React
  // Navigation hands back the means to unsubscribe that way.
  const navigation = { isFocused: () => true, addListener: () => () => undefined } as never;
  await open('DR', 500, (props) => (
    <NavigationContext value={navigation}>
      <ItemOrder {...props} />
    </NavigationContext>
  ));
  // The invitation comes upon opening, before any press, and once only. Post stays disabled, which
  // is what keeps an order from being placed.
  expect(navigate).toHaveBeenCalledExactlyOnceWith('RequestPilotModal', expect.anything());
  expect(screen.getByRole('button', { name: 'Post' }).ariaDisabled).toBe('true');
});

test('the size of a panel that is chosen in its dialog holds for the order, and when asked for also for the next ones', async () => {
  const { store, openAgain } = await open('DR', 500);
  // The checkbox makes 5 the default number of experts, so the 3 that other tests count on is put
  // back.
  onTestFinished(() => void store.dispatch(appInfoActions.setExpertDefaultCount(3)));
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  fireEvent.click(screen.getByText('3 experts'));
  // Navigation is mocked, so the dialog doesn't open by itself. It is drawn by hand with the very
  // params that the form passed on.
  const params = navigate.mock.lastCall?.[1] as object;
  const dialog = render(
    <Provider store={store}>
      <AgentPanelModal navigation={{ canGoBack: () => true, goBack: vi.fn() }} route={{ params }} />
    </Provider>,
  );
  // The dialog was rendered after the form, so the last slider is its own. One step to the right
  // goes from 3 to 5 experts, and 5 at 45 make the 225 expected below.
  fireEvent.keyDown(screen.getAllByRole('slider').at(-1) as HTMLElement, { key: 'ArrowRight' });
  fireEvent.click(screen.getByRole('checkbox', { name: 'Remember my choice next time' }));
  await press('Continue');
  dialog.unmount();
  await screen.findByText('5 experts');
  screen.getByText('225');
  // Cancel discards what was chosen in this form, so the 5 seen after reopening comes from the
  // remembered default.
  await press('Cancel');
  openAgain();
  await screen.findByText('5 experts');
});

test('the popup is closed once its order is placed', async () => {
  const navigation = { canGoBack: () => true, goBack: vi.fn() };
  // The popup takes the item as a string in its route params, so `itemIsrl` is taken out of the
  // props and passed on converted.
  await open('DR', 500, ({ itemIsrl, ...params }) => (
    <ItemOrderModal
      navigation={navigation}
      route={{ params: { ...params, itemIsrlStr: isrlUtils.toString(itemIsrl), createNewItem: false } }}
    />
  ));
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  expect(navigation.goBack).toHaveBeenCalledOnce();
});

test('the introduction to an order comes once', async () => {
  const { openAgain } = await open('DR', 500, () => (
    <NavigationRouteContext value={{ key: 'order', name: 'ItemOrderScreen' }}>
      <ItemOrderScreen navigation={{ canGoBack: () => true, goBack: vi.fn() }} />
    </NavigationRouteContext>
  ));
  await press('Get started');
  // The store stays the same, so what is checked is that the introduction is remembered beyond the
  // component that showed it.
  openAgain();
  expect(screen.queryByRole('button', { name: 'Get started' })).toBeNull();
});

test('from a published case a new one is made; a failed order is tried again for that one', async () => {
  const { itemIsrl, chatUuid } = await open('PUB', 500);
  await service.control('POST', 'fault', { match: 'POST /market', errors: [{ title: 'Closed' }] });
  await press('Post');
  await press('Okay');
  await waitFor(() => expect(setErrors).toHaveBeenCalled());
  expect(onOrderSuccess).not.toHaveBeenCalled();

  await waitFor(() => expect(screen.getByRole('button', { name: 'Post' }).ariaDisabled).toBeFalsy());
  // Calls the retry that came with the reported error. The fault has not been lifted, so the test
  // relies on its having been spent on the first order.
  act(() => setErrors.mock.calls[0]?.[0][0].retryActionOrFn());
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  expect(isrlUtils.isEqual(onOrderSuccess.mock.calls[0]?.[0].itemIsrl, itemIsrl)).toBe(false);
  // One move in total: the retry orders the case that the first attempt made and doesn't make
  // another. The old chat gets a message with the question, checked next.
  expect(await posted('/move')).toHaveLength(1);
  await waitFor(async () =>
    expect(await posted(`${chatUuid}/messages`)).toMatchObject([
      { body: { data: { message: 'What causes this fever?' } } },
    ]),
  );
});

test('an order whose answer alone was lost is no failure, is paid for once, and leaves nothing to be done', async () => {
  const { store, itemIsrl } = await open('DR', 500);
  // The service places the order and takes the payment; the client just doesn't hear of it and has
  // to find out by itself. Hence a single order, and 500 − 135 = 365 left.
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledWith({ itemIsrl }));
  for (const tell of [showError, showFailure]) expect(tell).not.toHaveBeenCalled();
  expect(await posted('/order')).toHaveLength(1);
  await waitFor(() => expect(getImpactNet(store.getState())).toBe(365));
  expect(ownSteps(store.getState())).toEqual({});
});

test('Post asks again for the order whose answer was lost, also once the app was started anew, its case is out and the balance empty', async () => {
  const { restart, itemIsrl } = await open('DR', 135);
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  const match = 'GET /economy/api/v1/transaction/agent/';
  // With this lookup failing too, the client can't learn whether the order was placed, and the
  // form has to say that it is in doubt.
  await service.control('POST', 'fault', { match, errors: [{ title: 'Down' }], times: 2 });
  await press('Post');
  await waitFor(() => expect(setErrors).toHaveBeenCalled());
  const inDoubt = expect.objectContaining({ title: 'It is not known yet whether this went through' });
  expect(showFailure).toHaveBeenCalledWith([inDoubt]);
  const store = await restart();
  // As every launch does.
  act(() => void store.dispatch(impactSummaryActions.getImpactSummaryData({})));
  act(() => void store.dispatch(itemActions.getItem({ itemIsrl })));
  // The new store first has to know that the case is out and the balance is 0. In that state a
  // plain press on Post would start a new case or complain of too little Impact; here it has to
  // settle the old order.
  await waitFor(() => expect(itemSettingSelectors.isDraft(store.getState(), { itemIsrl })).toBe(false));
  await waitFor(() => expect(getImpactNet(store.getState())).toBe(0));
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledWith({ itemIsrl }));
  expect(getImpactNet(store.getState())).toBe(0);
  expect(await posted('/move')).toEqual([]);
});

test('while it is not known whether an order was placed, no further press makes another case for it', async () => {
  const { openAgain } = await open('PUB', 500);
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  const match = 'GET /economy/api/v1/transaction/agent/';
  await service.control('POST', 'fault', { match, errors: [{ title: 'Down' }], times: 3 });
  await press('Post');
  await press('Okay');
  // No Okay follows these presses: the form asks after the pending order and doesn't offer a new
  // case. The first two rounds of doubt are each told, and the press after the second settles it.
  for (const count of [1, 2]) {
    await waitFor(() => expect(showFailure).toHaveBeenCalledTimes(count));
    openAgain();
    await press('Post');
  }
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  expect([await posted('/move'), await posted('/order')].map(({ length }) => length)).toEqual([1, 1]);
});

test('an order that is in doubt as the service ends the login is asked for again after the next one', async () => {
  const { store, itemIsrl, openAgain } = await open('PUB', 500);
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  const match = 'GET /economy/api/v1/transaction/agent/';
  await service.control('POST', 'fault', { match, errors: [{ title: 'Down' }], times: 2 });
  await press('Post');
  await press('Okay');
  await waitFor(() => expect(showFailure).toHaveBeenCalledOnce());
  const login = await service.signIn({ id: 7 });
  await act(async () => {
    // The order in doubt has to outlive this logout. The new login is for the same user, and user
    // and item are loaded one after the other before the form opens again.
    store.dispatch({ type: USER_LOGOUT.SUCCESS, payload: { keepsText: true } });
    store.dispatch(authActions.setToken(login));
    await new Promise<void>((alwaysCallback) => store.dispatch(myUserActions.getUser({ alwaysCallback })));
    await new Promise<void>((alwaysCallback) =>
      store.dispatch(itemActions.getItem({ itemIsrl, alwaysCallback })),
    );
  });
  openAgain();
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  expect([await posted('/move'), await posted('/order')].map(({ length }) => length)).toEqual([1, 1]);
});

/**
 * Opens a draft whose chat holds a message besides its findings. Both are written straight to the
 * service as its author, past the store, so the note and the chat have to be loaded afterwards for
 * the form to know of them.
 */
const openWithTalk = async (message: string) => {
  const opened = await open('DR', 500);
  const { store, chatUuid, note_uuid: noteUuid } = opened;
  const author = await service.signIn({ id: 7 });
  // It stands in the chat, too.
  await service.call(
    'POST',
    `/api/v1/${noteUuid}/finding/`,
    { finding: { entities: [{ text: 'K <3.5' }] } },
    author,
  );
  await fetchNote(store, noteUuid);
  const data = { client_generated_id: crypto.randomUUID(), message };
  const { result } = await service.call('POST', `/api/v2/${chatUuid}/messages`, { data }, author);
  await new Promise((alwaysCallback) =>
    store.dispatch(chatActions.initializeChat({ chatUuid, alwaysCallback })),
  );
  return { ...opened, result };
};

test('whoever has written more than findings in the chat of a draft is asked before everybody can read it', async () => {
  await openWithTalk('He is John Smith.');
  await press('Post');
  await screen.findByText('Posting will share the entire item');
  expect(await posted('/order')).toEqual([]);
  // There are two buttons named Post now; the last one belongs to the question that was just
  // asked.
  fireEvent.click(screen.getAllByRole('button', { name: 'Post' }).at(-1) as HTMLElement);
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
});

test('what was deleted from a conversation is gone before everybody can read that, and holds up nothing else', async () => {
  const { store, chatUuid, itemIsrl, result } = await openWithTalk('He is John Smith.');
  // Nine times is more than the test needs: the deletion keeps failing until the fault is lifted
  // below.
  await service.control('POST', 'fault', { match: 'DELETE /api/v2', drop: true, times: 9 });
  await new Promise<void>((alwaysCallback) =>
    store.dispatch(chatActions.deleteChatItem({ chatUuid, chatItemId: result.id, alwaysCallback })),
  );
  // A failed save rejects the promise and so fails the test: the deletion that is still due must
  // not hold up saving.
  await new Promise<void>((successCallback, failureCallback) =>
    store.dispatch(createCaseActions.saveCase({ itemIsrl, successCallback, failureCallback })),
  );
  await service.control('POST', 'fault');
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  const calls: { method?: string; path?: string }[] = await service.control('GET', 'log');
  const isTelling = ({ method, path }: (typeof calls)[number]) =>
    method === 'DELETE' || path?.endsWith('/order');
  // The first DELETE was dropped, the second went through after the fault was lifted, and the
  // order came after it. A single press on Post was enough, since the deleted message no longer
  // calls for a question.
  expect(calls.filter(isTelling).map(({ method }) => method)).toEqual(['DELETE', 'DELETE', 'POST']);
});

test('nothing is ordered, and nothing else told, while the author is asked which title stays', async () => {
  const { store, uuid, note_uuid: noteUuid } = await open('DR', 500);
  await fetchNote(store, noteUuid);
  store.dispatch(noteActions.writeNoteTitle(noteUuid, 'Fever', 'Fever for days'));
  const { note } = service.getState().cases.get(uuid) ?? {};
  // Changes the title on the service directly, as if somebody else had saved one, while the store
  // still holds an unsaved title based on "Fever".
  if (note) note.title = 'Fever and a rash';
  await press('Post');
  await press('Use mine');
  await waitFor(() => expect(held(uuid).title).toBe('Fever for days'));
  for (const tell of [showError, showFailure]) expect(tell).not.toHaveBeenCalled();
  // Choosing a title settles the conflict but doesn't place the order; that takes another press on
  // Post.
  expect(await posted('/order')).toEqual([]);
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
});

test('a case that a colleague has ordered since an order failed keeps their title', async () => {
  const { store, uuid, isrl, note_uuid: noteUuid } = await open('DR', 500);
  fillIn();
  // The dropped order leaves the client with its own title and an order to retry, which by then
  // has been overtaken by the colleague's.
  await service.control('POST', 'fault', { match: 'POST /market', drop: true });
  await press('Post');
  await waitFor(() => expect(setErrors).toHaveBeenCalled());
  const colleague = await service.signIn({ id: 12 });
  await service.control('POST', 'impact', { user_id: 12, net: 500 });
  // Two experts at 45 each, paid from the colleague's own balance.
  const order_parameters = { expected_price: 90, num_fulfilled_offers_requested: 2 };
  const order = { order_parameters, finalize_order: true };
  await service.call('POST', `/market/api/v1/context/${isrl}/order`, order, colleague);
  const { note } = service.getState().cases.get(uuid) ?? {};
  if (note) note.title = 'Fever and a rash';
  await fetchNote(store, noteUuid);
  await press('Post');
  const refusal = expect.objectContaining({ title: 'Experts were requested already' });
  await waitFor(() => expect(showFailure).toHaveBeenLastCalledWith([refusal]));
  expect(held(uuid).title).toBe('Fever and a rash');
});

// Each row names the request that hangs, by the end of its path, and the presses that lead to it.
// For a published case either the move or the order can be the one that is held.
test.each([
  ['an order that hangs', 'DR', '/order', ['Post']],
  ['that of a new case', 'PUB', '/order', ['Post', 'Okay']],
  ['a case that is still being made for one', 'PUB', '/move', ['Post', 'Okay']],
])('over %s no second order is placed, which the user is told', async (_, status, call, steps) => {
  const { openAgain } = await open(status, 500);
  await service.control('POST', 'fault', {
    match: call === '/move' ? 'POST /api' : 'POST /market',
    hold: true,
  });
  for (const step of steps) await press(step);
  // The log shows a request while its answer is still held, so this makes sure that the first one
  // is out before the form is opened again.
  await waitFor(async () => expect(await posted(call)).toHaveLength(1));
  openAgain();
  for (const step of steps) await press(step);
  await waitFor(() =>
    expect(showError).toHaveBeenCalledWith('Your last order is still on its way', expect.any(String)),
  );
  expect(await posted(call)).toHaveLength(1);
  // Lets the held request finish. The success is still reported once, though the form that sent it
  // has been closed.
  await service.control('POST', 'release');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
});

test('too little Impact is told where no host offers to sell some', async () => {
  // One less than the 135 that three experts at 45 cost, so the limit is tested right at its edge.
  await open('DR', 134);
  await press('Post');
  const shortfall = expect.objectContaining({ title: 'Insufficient Impact' });
  await waitFor(() => expect(showFailure).toHaveBeenCalledWith([shortfall]));
  expect(await posted('/order')).toEqual([]);
});

// The title has 14 characters between its outer spaces and 16 with them, and is refused all the
// same.
test.each([
  ['Title', ' Fourteen chars ', 'Title validation error'],
  ['Impact offer per expert:', '', 'Invalid amount'],
  // The press on Post takes the focus, upon which the field raises the offer.
  ['Impact offer per expert:', '4', 'Invalid amount'],
])('with %s %j nothing is sent', async (label, value, complaint) => {
  await open('DR', 500);
  fireEvent.change(screen.getByLabelText(label), { target: { value } });
  // `fireEvent.click` doesn't move the focus, so leaving the field is fired by hand. As the clock
  // stands still, the raised offer remains within the moment in which it is refused.
  fireEvent.blur(screen.getByLabelText(label));
  await press('Post');
  expect(showError).toHaveBeenCalledWith(complaint, expect.any(String));
  expect(await posted('/order')).toEqual([]);
});

// The sizes are what is reported at the start and after one step to the left. A size that is no
// stop is replaced by one that is: 4 becomes 3, and 9 becomes 2 where the data ends at 2.
test.each([
  [20, undefined, [20, 10]],
  [4, undefined, [3, 2]],
  [9, [1, 2].map((individuals) => ({ individuals, percentile: 50 })), [2, 1]],
])('the panel input that is given %d tells where it starts, and each step', (size, valueData, sizes) => {
  const onUpdate = vi.fn();
  render(<AgentPanelInput defaultPanelSize={size} valueData={valueData} onUpdate={onUpdate} />);
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowLeft' });
  expect(onUpdate.mock.calls.flat()).toEqual(sizes.map((panelSize) => ({ panelSize })));
});

test('a question that has moved for an order that failed is ordered from where it was asked', async () => {
  const { uuid, openAgain } = await open('PUB', 500);
  const [question] = questionsOf(service.getState(), uuid);
  await service.control('POST', 'fault', { match: 'POST /market', errors: [{ title: 'Closed' }] });
  for (const step of ['Post', 'Okay']) await press(step);
  await waitFor(() => expect(setErrors).toHaveBeenCalled());
  openAgain();
  for (const step of ['Post', 'Okay']) await press(step);
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  // The question's case is read only now, after the move, so this is the new case, although the
  // form was opened from the old one both times.
  expect(onOrderSuccess.mock.calls[0]?.[0].itemIsrl.objectUuid).toBe(question?.item.uuid);
});

test('after an order that failed, Post orders the new case as the form reads now, and leaves a way there', async () => {
  const { chatUuid } = await open('PUB', 500);
  const type = (value: string) => fireEvent.change(screen.getByLabelText('Title'), { target: { value } });
  type('Fever after a journey');
  await service.control('POST', 'fault', { match: 'POST /market', errors: [{ title: 'Closed' }] });
  for (const step of ['Post', 'Okay']) await press(step);
  await waitFor(() => expect(setErrors).toHaveBeenCalled());
  await waitFor(() => expect(screen.getByRole('button', { name: 'Post' }).ariaDisabled).toBeFalsy());
  type('What causes this fever?');
  // Okay isn't needed again, since the new case already exists. It takes the title typed after the
  // failure, not the one it was made with.
  await press('Post');
  await waitFor(() => expect(onOrderSuccess).toHaveBeenCalledOnce());
  const { objectUuid } = onOrderSuccess.mock.calls[0]?.[0].itemIsrl ?? {};
  await waitFor(() => expect(held(objectUuid).title).toBe('What causes this fever?'));
  await waitFor(async () => expect(await posted(`${chatUuid}/messages`)).toHaveLength(1));
});
