/*
 * Saves profile fields through the real hook and store to a served test service, then asks that
 * service what it holds. Its control calls play the part of another device or of a broken
 * connection. Together the tests show that a save carries only what the form changed, measured
 * against the newest profile and the form's own earlier attempts.
 */
import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { Specialty } from '@/models/tag';
import { specialtyNamed } from '../../../service/seed/specialties';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { getUserFieldValue } from './fields';
import { useUpdateUserField } from './useUserFields';

/**
 * Shared by all tests here, so what one of them saves is still there for the next.
 */
const service = await serveApp();

type Change = Pick<Parameters<ReturnType<typeof useUpdateUserField>>[0], 'apiField' | 'before' | 'newValue'>;

/**
 * One rendered hook stands for one open form: its memory of earlier attempts lasts across the
 * saves of a test.
 */
const openForm = async () => {
  const store = await startSignedIn(service);
  const { result } = renderHook(useUpdateUserField, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // Read once at the start, so it stays as old as the form when the service changes.
  return {
    user: myUserSelectors.getUser(store.getState()),
    // Settles when the request ends, not only when it succeeds, so that a failed save can be
    // followed by another.
    save: (change: Change) =>
      new Promise<void>((alwaysCallback) => result.current({ ...change, alwaysCallback })),
  };
};

test('a form that stood open takes nothing back that was saved on another device meanwhile', async () => {
  const { user, save } = await openForm();
  const [theirs, ours] = ['Dermatology', 'Neurology'].map(specialtyNamed);
  const { specialties } = await service.control('POST', 'users', { id: 7 });
  await service.control('POST', 'users', { id: 7, about: 'On call', specialties: [...specialties, theirs] });

  const about = getUserFieldValue('about', user);
  // Before and after are the same here, so the text written elsewhere has to survive.
  await save({ apiField: 'about', before: about, newValue: about });
  // Neither list names the specialty added elsewhere, yet it has to be kept, with ours behind it.
  await save({
    apiField: 'specialties',
    before: user.specialties,
    newValue: [...(user.specialties ?? []), Specialty.fromApiData(ours)],
  });
  const saved = await service.control('POST', 'users', { id: 7 });
  expect(saved.about).toBe('On call');
  expect(saved.specialties).toEqual([...specialties, theirs, ours]);
});

test.each([
  ['arrived, without an answer', { lose_answer: true }],
  ['never arrived', { drop: true }],
])('what %s can be corrected, and given up, in the same form', async (_, fault) => {
  const { user, save } = await openForm();
  const all = ['Dermatology', 'Neurology'].map(specialtyNamed);
  // Other services write it so.
  const [skin, nerves] = all.map(({ id, text }) => Specialty.fromJS({ id: id.replace(/-/g, ''), text }));
  // Starts from an empty list, matching the [] that the first row below gives as its before.
  await service.control('POST', 'users', { id: 7, specialties: [] });
  // Each row is a field, what the form began with, a first value whose save goes wrong, and the
  // correction. The about row ends where it began, so before and after alone show no change, and
  // only the remembered attempt tells that 'On nights' must go.
  for (const [apiField, before, first, corrected] of [
    ['specialties', [], [skin, nerves], [skin]],
    ['about', user.about, 'On nights', user.about],
  ] as [Change['apiField'], ...Change['before'][]][]) {
    await service.control('POST', 'fault', {
      match: 'PUT /apps/cases/api/v2/users',
      for_ms: 60_000,
      ...fault,
    });
    await save({ apiField, before, newValue: first });
    // Ends the fault, so that only the first save meets it.
    await service.control('POST', 'fault', {});
    await save({ apiField, before, newValue: corrected });
  }
  const saved = await service.control('POST', 'users', { id: 7 });
  // The id is expected with its dashes, although the form sent it without them.
  expect([saved.specialties, saved.about]).toEqual([[all[0]], user.about]);
});
