/*
 * Drives the tooltip through its anchor and its handle, with fake timers and a fake layout. The
 * show helper renders one tooltip inside the superimposer provider and gives back its handle and a
 * way to change the body. Showing takes timers and measurements, so a test has to await pass
 * before it looks for a placed bubble.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Text } from 'react-native';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { CvnTooltip, type CvnTooltipHandle, type CvnTooltipProps } from './CvnTooltip';

/** What a timer changes is drawn when `act` ends, and measured after that. */
const pass = async () => {
  // Four rounds of 200 ms rather than one of 800, because what one round draws may start a timer
  // that only the next can run.
  for (let step = 0; step < 4; step += 1) await act(() => vi.advanceTimersByTimeAsync(200));
};

beforeAll(() => fakeLayout({ width: 100, height: 20 }));
beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

const show = (props: CvnTooltipProps) => {
  const handle = createRef<CvnTooltipHandle>();
  const tree = (body?: string) => (
    <CvnSuperimposerProvider>
      <CvnTooltip ref={handle} body="Hint" {...props} {...(body && { body })}>
        <Text>Anchor</Text>
      </CvnTooltip>
    </CvnSuperimposerProvider>
  );
  const { rerender } = render(tree());
  return {
    tooltip: () => handle.current as CvnTooltipHandle,
    setBody: (body: string) => rerender(tree(body)),
  };
};

test('the anchor shows and hides its bubble, which follows its text', async () => {
  const onPress = vi.fn();
  const { tooltip, setBody } = show({ onPress });
  const press = async () => {
    fireEvent.click(screen.getByRole('button', { name: 'Anchor' }));
    await pass();
  };
  await press();
  expect(tooltip().isVisible()).toBe(true);
  setBody('Better hint');
  expect(screen.getByText('Better hint')).toBeTruthy();
  await press();
  expect([tooltip().isVisible(), screen.queryByText('Better hint')]).toEqual([false, null]);
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('a second show waits for the first, and replaces its bubble', async () => {
  const { tooltip } = show({ disableDefaultPressable: true });
  expect(screen.queryByRole('button', { name: 'Anchor' })).toBeNull();
  act(() => {
    // Both calls fall into one act with no time between them, so the second comes while the first
    // show is still under way and gives undefined.
    expect([tooltip().show(), tooltip().show()]).toEqual([true, undefined]);
  });
  await pass();
  expect(screen.getAllByText('Hint')).toHaveLength(1);
  expect(tooltip().isVisible()).toBe(true);
});

test('a bubble that is hidden before it was placed never shows', async () => {
  const { tooltip } = show({});
  // No timer runs between the two calls, so the hide comes before the bubble has a place.
  act(() => {
    tooltip().show();
    tooltip().hide();
  });
  await pass();
  expect([tooltip().isVisible(), screen.queryByText('Hint')]).toEqual([false, null]);
});

test('only the close icon closes a bubble that is no button', async () => {
  const { tooltip } = show({ dismissOnContentTap: false, showCloseIcon: true });
  act(() => void tooltip().show());
  await pass();
  fireEvent.click(screen.getByText('Hint'));
  expect(tooltip().isVisible()).toBe(true);
  fireEvent.click(screen.getByTestId('TooltipClose'));
  await pass();
  expect(tooltip().isVisible()).toBe(false);
});

test('a bubble stands where its anchor has gone while it was drawn', async () => {
  const height = vi.spyOn(Element.prototype, 'getBoundingClientRect');
  const bubbleTop = async (...anchorTops: number[]) => {
    // Each given top serves one measurement; after those, everything measures 200. An anchor first
    // seen at 300 must still end with its bubble at 200 + 20 = 220, the anchor's lower edge, just
    // like one that never moved.
    for (const top of anchorTops) height.mockReturnValueOnce(new DOMRect(0, top, 40, 20));
    height.mockReturnValue(new DOMRect(0, 200, 40, 20));
    const { tooltip } = show({ disableDefaultPressable: true });
    act(() => void tooltip().show());
    await pass();
    const { top } = screen.getByText('Hint').closest<HTMLElement>('[style*="top"]')?.style ?? {};
    // The next call renders another tooltip, and getByText fails when it finds two hints.
    cleanup();
    return top;
  };
  expect([await bubbleTop(300), await bubbleTop()]).toEqual(['220px', '220px']);
});
