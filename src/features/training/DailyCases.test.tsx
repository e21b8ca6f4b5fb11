/*
 * Renders one case for each standing and compares the card colours with each other, not with fixed
 * values, so the theme may change freely.
 */
import { legacy_createStore } from '@reduxjs/toolkit';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { INITIAL_STATE as INITIAL_MY_USER } from '@/domain/myUser/slice';
import { FeedItem } from '@/models/feedItem';
import { User } from '@/models/user';
import { DailyCases } from './DailyCases';

test('the cases of a day that somebody has solved or written stand out from those still to do', async () => {
  const me = User.fromJS({ id: 7, fullName: 'Ann Fox' });
  const colleague = User.fromJS({ id: 8, fullName: 'Bo Elm' });
  // The status of the second case makes it solved; the third counts as written because its creator
  // is the user in the store.
  const cases = [
    { id: 1, titleText: 'To do', creator: colleague },
    { id: 2, titleText: 'Solved', creator: colleague, insightStatus: 'F' },
    { id: 3, titleText: 'Written', creator: me },
  ].map((entry) => FeedItem.fromJS(entry));
  const store = legacy_createStore(() => ({ MY_USER: { ...INITIAL_MY_USER, USER: me } }));
  render(
    <Provider store={store}>
      <DailyCases cases={cases} hasFailed={false} width={390} />
    </Provider>,
  );
  // Waits for the links to appear; they come in the order of `cases`.
  const links = await screen.findAllByRole('link');
  // The colour belongs to the card, which is the parent of the link.
  const colorOf = ({ parentElement: card }: Element) => card && getComputedStyle(card).backgroundColor;
  const [toDo, solved, written] = links.map(colorOf);
  expect(solved).not.toBe(toDo);
  expect(written).toBe(solved);
});
