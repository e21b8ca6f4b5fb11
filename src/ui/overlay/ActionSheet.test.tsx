/*
 * Drives action sheets through a mounted CvnSuperimposerProvider with fake timers and a fake
 * layout. The tests let time pass after mounting the host and again after asking for a sheet,
 * since it appears only once it has been laid out.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { fakeLayout } from '@/ui/fakeLayout';
import { showActionSheet } from './ActionSheet';
import { CvnSuperimposerProvider } from './CvnSuperimposer';

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

beforeAll(() => fakeLayout({ width: 390, height: 844 }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['the option pressed', 0, () => fireEvent.click(screen.getByRole('menuitem', { name: 'Merge' }))],
  ['cancel on Escape', 1, () => fireEvent.keyDown(document.body, { key: 'Escape' })],
])('answers once, with %s, and goes', async (_, index, choose) => {
  const onChoose = vi.fn();
  render(<CvnSuperimposerProvider />);
  await pass(100);
  act(() => showActionSheet({ options: ['Merge', 'Cancel'], cancelButtonIndex: 1 }, onChoose));
  await pass(300);
  // The second choice comes while the sheet is still on its way out, and must not lead to a second
  // answer.
  act(() => {
    choose();
    choose();
  });
  await pass(300);
  expect(onChoose.mock.calls).toEqual([[index]]);
  // With hidden set, a sheet that is merely aria-hidden would be found too, so null means that it
  // was removed.
  expect(screen.queryByRole('menu', { hidden: true })).toBeNull();
});

it('is walked through with the arrow keys, from either end', async () => {
  render(<CvnSuperimposerProvider />);
  await pass(100);
  act(() => showActionSheet({ options: ['Merge', 'Split', 'Cancel'] }, vi.fn()));
  await pass(300);
  // ArrowUp lands on the last option at once; from there ArrowDown wraps round to the first.
  const reached = ['ArrowUp', 'ArrowDown', 'ArrowDown'].map((key) => {
    fireEvent.keyDown(document.activeElement as Element, { key });
    return document.activeElement?.textContent;
  });
  expect(reached).toEqual(['Cancel', 'Merge', 'Split']);
});

it('takes the place of one that was asked for just before', async () => {
  render(<CvnSuperimposerProvider />);
  await pass(100);
  act(() => {
    for (const option of ['Merge', 'Split']) showActionSheet({ options: [option] }, vi.fn());
  });
  await pass(600);
  // getByRole throws on two matches, so the first sheet must be gone as well.
  expect(screen.getByRole('menu').textContent).toBe('Split');
});
