import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { Specialty } from '@/models/tag';
import { specialtyNamed } from '../../../service/seed/specialties';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { getUserFieldValue } from './fields';
import { useUpdateUserField } from './useUserFields';

const service = await serveApp();

test('a form that stood open takes nothing back that was saved on another device meanwhile', async () => {
  const store = await startSignedIn(service);
  const user = myUserSelectors.getUser(store.getState());
  const [theirs, ours] = ['Dermatology', 'Neurology'].map(specialtyNamed);
  const { specialties } = await service.control('POST', 'users', { id: 7 });
  await service.control('POST', 'users', { id: 7, about: 'On call', specialties: [...specialties, theirs] });

  const { result } = renderHook(useUpdateUserField, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const about = getUserFieldValue('about', user);
  for (const change of [
    { apiField: 'about', before: about, newValue: about },
    {
      apiField: 'specialties',
      before: user.specialties,
      newValue: [...(user.specialties ?? []), Specialty.fromApiData(ours)],
    },
  ] as const)
    await new Promise<void>((alwaysCallback) => result.current({ ...change, alwaysCallback }));
  const saved = await service.control('POST', 'users', { id: 7 });
  expect(saved.about).toBe('On call');
  expect(saved.specialties).toEqual([...specialties, theirs, ours]);
});
