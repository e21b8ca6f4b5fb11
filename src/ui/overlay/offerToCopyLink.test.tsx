/*
 * Drives the action sheet for a link from the press on its copy option to the toast that tells the
 * outcome, with a stubbed clipboard that accepts or refuses.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from './CvnSuperimposer';
import { offerToCopyLink } from './offerToCopyLink';

const pass = () => act(() => vi.advanceTimersByTimeAsync(300));

beforeAll(() => fakeLayout({ width: 390, height: 844 }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// The refused write must surface as the generic failure, as showFailure gets no errors.
test.each([
  ['Copied to clipboard', async () => {}],
  ['Unexpected error occurred', () => Promise.reject(new Error('Refused'))],
])('a link that is copied as it is written ends in "%s"', async (title, write) => {
  const writeText = vi.fn(write);
  vi.stubGlobal('navigator', { ...navigator, clipboard: { writeText } });
  render(<CvnSuperimposerProvider />);
  await pass();
  act(() => offerToCopyLink('who.int/a'));
  await pass();
  fireEvent.click(screen.getByRole('menuitem', { name: 'Copy link' }));
  await pass();
  // The link has no scheme, which shows that none is added on copying.
  expect(writeText.mock.calls).toEqual([['who.int/a']]);
  expect(screen.getByText(title)).toBeTruthy();
});
