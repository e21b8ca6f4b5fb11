import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ClassId } from '@/base/enums';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { createAgentIsrl } from '@/models/agent';
import { isrlUtils } from '@/models/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { ItemAnonymityToggle } from './ItemAnonymityToggle';
import { roleForInvitation, rolesToOffer } from './roles';

const service = await serveApp();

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

test.each([
  [ClassId.MACHINE, true, 'COM'],
  [ClassId.USER, true, 'COL'],
  [ClassId.GROUP, false, 'S'],
  [ClassId.CONTACT, true, undefined],
])('an agent of class %d, on a draft %s, is invited as %s', (classId, isDraft, role) => {
  expect(roleForInvitation({ isrl: createAgentIsrl(classId, 9) }, isDraft)).toBe(role);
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
  const writes = async () =>
    (await service.control('GET', 'log')).filter(({ method }: { method?: string }) => method === 'PUT');

  fireEvent.click(toggle());
  act(
    () => void store.dispatch(itemMembershipActions.joinItem({ topLevelObjectId: uuid, memberObjectId: 7 })),
  );
  await waitFor(async () =>
    expect(await writes()).toMatchObject([{ body: { item_memberships: [{ is_anonymous: true }] } }]),
  );
  await waitFor(() =>
    expect(itemSettingSelectors.myItemMembershipIsAnonymous(store.getState(), { itemIsrl })).toBe(true),
  );

  await service.control('POST', 'fault', {
    match: `PUT /api/v1/128/${uuid}/members`,
    errors: [{ title: 'No' }],
  });
  fireEvent.click(toggle());
  expect(toggle().checked).toBe(false);
  await waitFor(() => expect(toggle().checked).toBe(true));
  expect(await writes()).toHaveLength(2);
});
