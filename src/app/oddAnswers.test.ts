import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { Json } from '../../service/shape';
import { serveApp, startSignedIn } from '../../service/testApp';

const service = await serveApp();

const readUserFrom = async (body: Json) => {
  const store = await startSignedIn(service);
  await service.control('POST', 'fault', { match: 'GET /apps/cases/api/v2/users/-1', body });
  const outcome = await new Promise((resolve) => {
    store.dispatch(myUserActions.getUser({ successCallback: resolve, failureCallback: resolve }));
  });
  return { outcome, id: myUserSelectors.id(store.getState()) };
};

test.each<[string, Json, object]>([
  [
    'an error whose title is a record gets a title that can be shown',
    { errors: [{ title: { en: 'No' }, desc: 'Not now.' }] },
    { errors: [{ title: 'Request errored out', desc: 'Not now.' }] },
  ],
  [
    'what is no list or text is an empty one',
    { user: { id: 7, emails: 5, affiliations: 'none', first_name: { en: 'Maya' } } },
    { user: { emails: [], affiliations: [], firstName: '' } },
  ],
  ['a user without an id is a failed call', { user: { full_name: 'Nobody' } }, { errors: [{}] }],
])('%s', async (_, body, outcome) => {
  expect(await readUserFrom(body)).toMatchObject({ outcome, id: 7 });
});
