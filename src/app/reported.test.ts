// What people type reaches the service alone. Where its call fails, a report tells only which one.
import type { UnknownAction } from '@reduxjs/toolkit';
import { initialize } from '@/base/analytics';
import { onDeviceEvent } from '@/base/device/events';
import { itemMembershipActions } from '@/domain/access/actions';
import { insightActions } from '@/domain/insights/actions';
import { myUserActions } from '@/domain/myUser/actions';
import { profileActions } from '@/domain/profile/actions';
import { searchActions } from '@/domain/search/actions';
import { AlgoliaEntityResult } from '@/domain/search/results';
import { Contact } from '@/models/contact';
import { isrlUtils } from '@/models/isrl';
import { serveApp, startSignedIn } from '../../service/testApp';

const service = await serveApp();
const TYPED = 'Smith';

/**
 * Both listeners push into this one array, so it is emptied in place between rows and never
 * replaced.
 */
const told: object[] = [];
onDeviceEvent('report', (report) => void told.push(report));
onDeviceEvent('analytics', (event) => void told.push(event));
initialize('7', 'session');

// Each row names a kind of typed text and builds its action. Rows that concern a case use the isrl
// of the one created in the test, the others ignore it.
test.each<[string, (contextIsrl: string) => UnknownAction]>([
  ['a search for a case', () => searchActions.searchItem({ query: TYPED })],
  ['a search for somebody', () => searchActions.searchUser({ query: TYPED })],
  ['a search for a term', () => searchActions.search({ query: TYPED, ResultModel: AlgoliaEntityResult })],
  ['a search for a specialty', () => profileActions.searchSpecialtiesRequest(TYPED)],
  ['feedback', () => myUserActions.createUserFeedback(TYPED)],
  [
    'a report of an answer',
    (contextIsrl) => insightActions.postReport({ contextIsrl, reason: 'O', explanation: TYPED }),
  ],
  [
    'an invitation from the address book',
    (itemIsrl) =>
      itemMembershipActions.inviteMembers({
        itemIsrl: isrlUtils.fromString(itemIsrl),
        invitedMembers: [Contact.fromJS({ fullName: TYPED })],
        role: 'COM',
      }),
  ],
])('%s', async (_, request) => {
  const { isrl } = await service.control('POST', 'cases', { title: TYPED });
  const store = await startSignedIn(service);
  // Signing in may tell things of its own. They are dropped here, so that the wait below can't end
  // on them.
  told.length = 0;
  // Calls fail only from here on, because creating the case and signing in need the service to
  // answer.
  await service.control('POST', 'fault', { match: '', drop: true, times: 9 });
  store.dispatch(request(isrl));
  // The report comes some time after the dispatch. Without this wait the next check would pass on
  // an empty list.
  await vi.waitFor(() => expect(JSON.stringify(told)).toContain('"args"'));
  // Searching the whole list as text finds the word at whatever depth it stands, in reports and
  // analytics events alike.
  expect(JSON.stringify(told)).not.toContain(TYPED);
});
