/*
 * Checks the rules of the impact charts and of the leaderboard, mostly as tables of inputs and
 * expected results for the pure functions. Two tests render components instead: the summary with
 * its pressable weekly bars, and the ranking rows whose press navigates. The mocks below give the
 * chart a fixed width and leave out the transactions, so that bars are drawn and the text found is
 * the summary's own.
 */
import { configureStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react';
import { createElement } from 'react';
import { Provider } from 'react-redux';
import { LeaderboardUserSummaryData } from '@/models/leaderboard';
import { MainNavigationService } from '@/navigation/service';
import { _formatYAxisTickValue, barGeometry, cumulativeLayers, ticksIn } from './chartGeometry';
import { ImpactWidgetSummary } from './ImpactWidgetSummary';
import { LeaderboardRows } from './LeaderboardRows';
import { bestPeriod, placeLabel, visibleRows } from './leaderboardRules';

vi.mock('./Transactions', () => ({ Transactions: () => null }));
// Nothing has a width here, and a chart without one has no bars.
vi.mock('@/ui/hooks/sizes', async (original) => ({
  ...(await original<object>()),
  useComponentWidth: () => [574, () => undefined],
}));

// The number of digits picks the unit, and the sign does not count as one. So 100, with three
// digits, is already 0.1K, while 99 matches no unit and stays bare.
test.each([
  [99, '99'],
  [100, '0.1K'],
  [1500, '1.5K'],
  [1e6, '1M'],
  [2.5e9, '2.5B'],
  [-150, '-0.15K'],
])('%d is labelled %s', (val, label) => expect(_formatYAxisTickValue({ val })).toBe(label));

// In the first row the highest value 1234 gives a step of 500, so the domain runs from 0 to 1500;
// a fifth of that is 300, which the ticks round up to 500. In the last row the weekly balances are
// -120 and 300: the step is 50, the low end falls to -150, and the ticks, 100 apart, start at the
// first multiple inside, -100.
test.each([
  [{ earned: [60, 1000], spent: [20, 234], sum: 1234 }, true, [0, 1500], [0, 500, 1000, 1500]],
  [{ earned: [0, 7], spent: [0, 0], sum: 7 }, true, [0, 10], [0, 2, 4, 6, 8, 10]],
  [{ earned: [0, 45], spent: [0, 0], sum: 45 }, true, [0, 45], [0, 10, 20, 30, 40]],
  [{ earned: [0, 420], spent: [120, 120], sum: 540 }, false, [-150, 300], [-100, 0, 100, 200, 300]],
])('the chart of %j has round ends', (series, isCombined, ends, ticks) => {
  const { domain } = cumulativeLayers(series, isCombined);
  expect([domain, ticksIn(domain)]).toEqual([ends, ticks]);
});

// The 51 gaps take at least 2 each, which leaves 472 for 52 bars: 9 each, rounded down. The first
// centre is then half a bar from the left, at 4.5, and the last half a bar from the right, at
// 569.5.
test('the highest bar fills the chart, and the outer bars touch its sides', () => {
  const data = Array.from({ length: 52 }, (_, week) => (week === 3 ? 100 : 0));
  const { barWidth, leastHeight, heightOf, centreOf } = barGeometry({ data, width: 574, height: 50 });
  expect([barWidth, leastHeight, heightOf(100), centreOf(0), centreOf(51)]).toEqual([9, 2, 50, 4.5, 569.5]);
});

// The volume holds both kinds together, so the gain is the difference: 5 - 1 = 4 for the last
// week, shown before any press, and 30 - 12 = 18 for the pressed one.
test('what was given in a week is no part of what was gained, also in the week whose bar is pressed', () => {
  const weeks = { chartVolumeData: [30, 5], chartSpentData: [12, 1], chartDateRanges: [{}, {}] };
  const { container } = render(createElement(ImpactWidgetSummary, { ...weeks, defaultShowProgress: true }));
  expect(container.textContent).toContain('Gained4Given1');
  const column = screen.getByRole('group').children[0] as HTMLElement;
  const bars = column.querySelectorAll<HTMLElement>(':scope > div > div');
  // The taller bar stands for the whole volume of 30, the other for the 12 given. With a least
  // height of 4 the second is 46 / 30 * 12 + 4 = 22.4, rounded to 22.
  expect(Array.from(bars, ({ style }) => Math.round(Number.parseFloat(style.height)))).toEqual([50, 22]);
  fireEvent.click(column);
  expect(container.textContent).toContain('Gained18Given12');
});

/**
 * Must lie outside 0 to 14, the ids that the board gives to the others, or the user would be found
 * on boards meant to lack them.
 */
const ME = 100;
/**
 * Places count from one here, while the rules work with indexes from zero. Without a place nobody
 * on the board has the user's id.
 */
const board = (place?: number) => ({
  agents: Array.from({ length: 15 }, (_, index) => ({ id: index + 1 === place ? ME : index })),
});

// Of the two third places the later period wins. Where the user is on no board, the smallest of no
// places is Infinity, which is not found, and the result is raised from -1 to 0. The added board
// without agents counts as an empty one.
test.each([
  [[12, 3, 3], 2],
  [[2, undefined, 3], 0],
  [[undefined, undefined], 0],
])('with the places %j, period %d opens', (places, period) =>
  expect(bestPeriod([...places.map(board), { agents: null }], ME)).toBe(period),
);

// Place 6 is index 5, the row right after the first five, so it is added without a gap; place 12
// leaves rows out in between.
test.each([
  [12, 5, { hasGap: true, own: { id: ME }, hasMore: true }],
  [6, 5, { hasGap: false, own: { id: ME }, hasMore: true }],
  [12, 15, { hasGap: false, own: undefined, hasMore: false }],
  [undefined, 5, { hasGap: false, own: undefined, hasMore: true }],
])('place %s below %d rows', (place, count, rows) =>
  expect(visibleRows(board(place).agents, count, ME)).toMatchObject(rows),
);

// A rank goes before a percentile. Percentile 50 is still printed exactly, and 40 would be 60%,
// which is past the half and becomes 50+.
test.each([
  [{ rank: 3, percentile: 92 }, '3.'],
  [{ percentile: 92 }, 'TOP\n8%'],
  [{ percentile: 50 }, 'TOP\n50%'],
  [{ percentile: 40 }, 'TOP\n50+%'],
  [{ rank: null, percentile: null }, undefined],
])('%j stands at %j', (entry, label) => expect(placeLabel(entry)).toBe(label));

test('a press on somebody in the ranking opens their profile', () => {
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  const agents = [LeaderboardUserSummaryData.fromJS({ id: 5, fullName: 'Ada Fox', rank: 1 })];
  const rows = createElement(LeaderboardRows, { agents, count: 5, onShowMore: vi.fn(), source: '' });
  const store = configureStore({ reducer: () => ({}) });
  render(rows, { wrapper: ({ children }) => createElement(Provider, { store, children }) });
  fireEvent.click(screen.getByText('Ada Fox'));
  expect(navigate).toHaveBeenCalledWith('ProfileScreenModal', { userId: 5, userName: 'Ada Fox' });
});
