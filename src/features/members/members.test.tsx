/*
 * Tests the role tables, the hooks for contacts and invitations, the member lists and the
 * anonymity toggle against a running test service. Tests that need a case create it through
 * service.control, then act through rendered components, hooks or dispatched actions. Results are
 * read from the screen, from the store or from the service's request log. The service is shared by
 * the whole file, while each test that needs a store signs in anew.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { emitDeviceEvent } from '@/base/device/events';
import { ClassId } from '@/base/enums';
import { openURL } from '@/base/platform';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { caseActions } from '@/domain/cases/actions';
import { myUserActions } from '@/domain/myUser/actions';
import { Agent, createAgentIsrl } from '@/models/agent';
import { Contact } from '@/models/contact';
import { isrlUtils } from '@/models/isrl';
import { ItemMembership } from '@/models/membership';
import { User } from '@/models/user';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { AgentMembershipRowList } from './AgentMembershipRowList';
import { ItemAnonymityToggle } from './ItemAnonymityToggle';
import { ItemMembers } from './ItemMembers';
import { roleForInvitation, rolesToOffer } from './roles';
import { useContacts, useInvitation } from './useMembers';

// The rest of the module stays real; openURL alone is replaced, so that a test can read the link
// that would have been opened.
vi.mock('@/base/platform', async (load) => ({ ...(await load<object>()), openURL: vi.fn() }));

/**
 * Awaited at the top level, so the service is up before the first test runs.
 */
const service = await serveApp();

// The last column lists the offered roles joined by spaces, or undefined where no menu may appear.
// The first row shows that an equal role is enough, and the third that R is added for A in
// training.
test.each([
  ['M', 'M', false, 'S COM COL M'],
  ['M', 'S', true, 'S COM COL M'],
  ['A', 'S', true, 'S COM COL M R'],
  ['M', 'A', false, undefined],
  ['CR', 'CR', false, undefined],
  ['COL', 'S', false, undefined],
])('role %s over role %s, in training %s, may give %s', (mine, theirs, isTraining, roles) => {
  expect(rolesToOffer({ role: mine }, { role: theirs }, isTraining)?.join(' ')).toBe(roles);
});

// A machine becomes COM even on a draft, because its class is looked at before the draft is. A
// contact has no account and so gets no role.
test.each([
  [ClassId.MACHINE, true, 'COM'],
  [ClassId.USER, true, 'COL'],
  [ClassId.GROUP, false, 'S'],
  [ClassId.CONTACT, true, undefined],
])('an agent of class %d, on a draft %s, is invited as %s', (classId, isDraft, role) => {
  expect(roleForInvitation({ isrl: createAgentIsrl(classId, 9) }, isDraft)).toBe(role);
});

/**
 * Creates a case owned by user 7, who is the one signed in, and returns only when entering it has
 * called back. The given fields are spread last, so they override the defaults.
 */
const enterOwnCase = async (fields: object = {}) => {
  const store = await startSignedIn(service);
  const { isrl } = await service.control('POST', 'cases', { title: 'Fever', creator_id: 7, ...fields });
  const itemIsrl = isrlUtils.fromString(isrl as string);
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(caseActions.enterCase({ sagasUuid: 'screen', itemIsrl, alwaysCallback }));
  });
  return { store, itemIsrl };
};

test("a contact's invitation to a private case carries a link that lets them in", async () => {
  const { store, itemIsrl } = await enterOwnCase({ status: 'DR' });
  const { result } = renderHook(() => useInvitation(itemIsrl), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // A contact gets no role, so the hook takes the path of the text message. The number is expected
  // to lose its spaces: +1 201 555 0777 becomes sms:+12015550777.
  const phoneNumbers = [{ phoneNumber: '+1 201 555 0777' }];
  const agent = Agent.fromJS({ isrl: createAgentIsrl(ClassId.CONTACT, 9), phoneNumbers });
  act(() => result.current({ agent }));
  await waitFor(() =>
    expect(openURL).toHaveBeenCalledWith(expect.stringMatching(/^sms:\+12015550777\?body=http/)),
  );
  // Proves that the link was requested from the service, as an expiring one, and not put together
  // from the case's hash.
  expect(await service.control('GET', 'log')).toContainEqual(
    expect.objectContaining({
      path: '/kvou/api/v1/url',
      query: expect.objectContaining({ expiring: 'true' }),
    }),
  );
});

test('somebody whose invitation is on its way can be removed, and given a role once it has arrived', async () => {
  const { store, itemIsrl } = await enterOwnCase();
  fakeLayout({ width: 100, height: 20 });
  // Opens the menu of a member with or without a membership id and returns the texts in it. It
  // unmounts before returning, so that the next call finds a single role label.
  const offers = async (id?: number) => {
    const membership = ItemMembership.fromJS({ id, role: 'COL', classId: ClassId.USER, memberId: 9 });
    // A function, because React skips a rerender with the identical element. Each call builds a
    // new one.
    const fetched = () => (
      <Provider store={store}>
        <CvnSuperimposerProvider>
          <AgentMembershipRowList
            {...{ itemIsrl, memberships: [membership] }}
            agents={[User.fromJS({ id: 9, fullName: 'Lena Aalto' })]}
          />
        </CvnSuperimposerProvider>
      </Provider>
    );
    const { rerender, unmount } = render(fetched());
    const role = screen.getByText('Collaborator');
    fireEvent.click(role);
    // The menu would close with its row.
    rerender(fetched());
    // The node found before the rerender is still in the document, so the row was updated in place
    // and not mounted again.
    expect(role.isConnected).toBe(true);
    const shown = (await screen.findAllByRole('menuitem')).map(({ textContent }) => textContent);
    unmount();
    return shown;
  };
  // Without an id the menu leaves out the roles and the divider, so that removal stands alone.
  expect(await offers()).toEqual(['Remove']);
  expect(await offers(90)).toContain('Solver');
});

test('a member who hides their name has none in the list', async () => {
  const { store, itemIsrl } = await enterOwnCase();
  // The agent's record does carry a name; the flag on the membership has to win over it.
  const hidden = { id: 90, role: 'COL', classId: ClassId.USER, memberId: 9, isAnonymous: true };
  render(
    <Provider store={store}>
      <AgentMembershipRowList
        {...{ itemIsrl, memberships: [ItemMembership.fromJS(hidden)] }}
        agents={[User.fromJS({ id: 9, fullName: 'Lena Aalto' })]}
      />
    </Provider>,
  );
  await screen.findByText('Anonymous');
  expect(screen.queryByText('Lena Aalto')).toBeNull();
});

test('of all who could be invited, those are shown whose name is typed', async () => {
  const { store, itemIsrl } = await enterOwnCase();
  render(
    <Provider store={store}>
      <NavigationContainer>
        <ItemMembers itemIsrl={itemIsrl} showFullScreen />
      </NavigationContainer>
    </Provider>,
  );
  // Suggested people stand in the address book as well.
  await screen.findAllByText('Amara Diallo');
  // Typed in lower case and only in part, yet expected to find Kofi Mensah.
  fireEvent.change(screen.getByLabelText('Search name'), { target: { value: 'kof' } });
  await screen.findAllByText('Kofi Mensah');
  expect(screen.queryAllByText('Amara Diallo')).toEqual([]);
});

test('an address book that may be read by now joins the members who were known before', async () => {
  const store = await startSignedIn(service);
  // The store already holds a contact, so a list that isn't empty must not keep the hook from
  // fetching again.
  store.dispatch(myUserActions.setLocalContacts({ contacts: [Contact.fromJS({ id: 8 })] }));
  emitDeviceEvent('contacts', [{ firstName: 'Zoe', phoneNumbers: [{ number: '+12015550777' }] }]);
  const { result } = renderHook(() => useContacts(true), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() =>
    expect(result.current.contacts).toContainEqual(expect.objectContaining({ fullName: 'Zoe' })),
  );
});

test('anonymity chosen before joining is written after it, and a refusal turns the switch back', async () => {
  const store = await startSignedIn(service);
  const { isrl, uuid } = await service.control('POST', 'cases', { title: 'Fever' });
  const itemIsrl = isrlUtils.fromString(isrl as string);
  render(
    <Provider store={store}>
      <ItemAnonymityToggle itemIsrl={itemIsrl} />
    </Provider>,
  );
  const toggle = () => screen.getByRole<HTMLInputElement>('switch');
  // Narrows the log to PUT requests, so that joining does not count as a write.
  const writes = async () =>
    (await service.control('GET', 'log')).filter(({ method }: { method?: string }) => method === 'PUT');

  // There is no membership to write to yet, so the choice has to wait for the join below. The
  // array match also demands that exactly one write follows.
  fireEvent.click(toggle());
  act(
    () => void store.dispatch(itemMembershipActions.joinItem({ topLevelObjectId: uuid, memberObjectId: 7 })),
  );
  await waitFor(async () =>
    expect(await writes()).toMatchObject([{ body: { item_memberships: [{ is_anonymous: true }] } }]),
  );
  // A logged request does not mean that its answer has reached the store, and the next click has
  // to start from true.
  await waitFor(() =>
    expect(itemSettingSelectors.myItemMembershipIsAnonymous(store.getState(), { itemIsrl })).toBe(true),
  );

  // Makes the service answer the coming write of this case's members with an error.
  await service.control('POST', 'fault', {
    match: `PUT /api/v1/128/${uuid}/members`,
    errors: [{ title: 'No' }],
  });
  fireEvent.click(toggle());
  // Checked without waiting: the switch moves at once, and turns back only when the refusal
  // arrives.
  expect(toggle().checked).toBe(false);
  await waitFor(() => expect(toggle().checked).toBe(true));
  // The refused write is logged too, which makes two with the one after joining.
  expect(await writes()).toHaveLength(2);
});

test('anonymity chosen before joining is written, though its card has closed by then', async () => {
  const store = await startSignedIn(service);
  const { isrl, uuid } = await service.control('POST', 'cases', { title: 'Fever' });
  const itemIsrl = isrlUtils.fromString(isrl as string);
  const { unmount } = render(
    <Provider store={store}>
      <ItemAnonymityToggle itemIsrl={itemIsrl} />
    </Provider>,
  );
  fireEvent.click(screen.getByRole('switch'));
  // Unmounted before the join, so the pending write must not depend on the component being there.
  unmount();
  store.dispatch(itemMembershipActions.joinItem({ topLevelObjectId: uuid, memberObjectId: 7 }));
  await waitFor(() =>
    expect(itemSettingSelectors.myItemMembershipIsAnonymous(store.getState(), { itemIsrl })).toBe(true),
  );
});
