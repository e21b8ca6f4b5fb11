import { legacy_createStore, type UnknownAction } from '@reduxjs/toolkit';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { onDeviceEvent } from '@/base/device/events';
import { InboxItemContent } from '@/features/inbox/InboxItemContent';
import { FeedItem } from '@/models/feedItem';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { kvoActions } from '@/runtime/links/actions';
import { FeedItemSimple } from './FeedItemSimple';
import { FeedItemView } from './FeedItemView';

const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined as never);

const ann = User.fromJS({ id: 8, fullName: 'Ann Fox', profilePhoto: { smallUrl: 'https://a.test/1.png' } });

const entryWith = (fields: object) =>
  FeedItem.fromJS({
    ...{ id: 1, titleText: 'A hot toe', itemType: 'TC', membershipRole: 'S' },
    ...{ creator: ann, instMsg: { itemShortHash: 'abc' } },
    ...fields,
  });

let actions: UnknownAction[];

const show = (element: ReactElement) => {
  actions = [];
  const store = legacy_createStore((state: object = {}, action) => {
    actions.push(action);
    return state;
  });
  return render(<Provider store={store}>{element}</Provider>);
};

test.each<[string, (entry: FeedItem) => ReactElement]>([
  ['a card', (entry) => <FeedItemView feedItem={entry} />],
  ['a row', (entry) => <FeedItemSimple item={entry} />],
  ['a row of the inbox', (entry) => <InboxItemContent entry={entry} />],
])('%s shows who made its case, unless they are anonymous there', async (_, draw) => {
  const { unmount } = show(draw(entryWith({})));
  await screen.findByText('Ann Fox');
  expect(document.body.innerHTML).toContain('a.test/1.png');
  unmount();
  show(draw(entryWith({ isCreatorAnonymous: true })));
  await screen.findByText('A hot toe');
  expect(document.body.innerHTML).not.toMatch(/Ann Fox|a\.test/);
});

test('a card leads to the profile of who made its case, and shares the link of that', async () => {
  show(<FeedItemView feedItem={entryWith({})} />);
  fireEvent.click(await screen.findByText('Ann Fox'));
  expect(navigate).toHaveBeenCalledWith('ProfileScreenModal', { userId: 8, userName: 'Ann Fox' });
  const copied = vi.fn();
  onDeviceEvent('clipboard', copied);
  fireEvent.click(screen.getByLabelText('Share'));
  await waitFor(() => expect(copied).toHaveBeenCalledWith(expect.stringMatching(/\/o\/abc$/)));
});

test('the link of a question lets whoever gets it join', async () => {
  show(<FeedItemView feedItem={entryWith({ itemType: 'CC' })} />);
  fireEvent.click(await screen.findByLabelText('Share'));
  expect(actions).toContainEqual(kvoActions.getUrl(expect.objectContaining({ hash: 'abc', expiring: true })));
});
