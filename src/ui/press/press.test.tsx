/*
 * Exercises the pressables and the guards against double and stray presses. Events are fired by
 * hand, with the fields that the guards read, such as detail, pointerType and timeStamp, set to
 * chosen values. The last test also replaces performance.now, as its guards compare that clock
 * with the time of the event.
 */
import { createEvent, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { createRef, useState } from 'react';
import type { View } from 'react-native';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Text } from '@/ui/text/Text';
import { CvnPressable } from './CvnPressable';
import { CvnPressableHighlight } from './CvnPressableHighlight';
import { CvnPressableOpacity } from './CvnPressableOpacity';
import { CvnPressableWithoutFeedback } from './CvnPressableWithoutFeedback';
import { useSinglePress } from './doublePress';
import { usePause } from './usePause';
import { useStrayPresses } from './useStrayPresses';

// These four draw through BasePressable, so role, ref and disabled have to come out alike.
it.each([CvnPressable, CvnPressableOpacity, CvnPressableHighlight, CvnPressableWithoutFeedback])(
  'is a button that can be turned off',
  (Pressable) => {
    const onPress = vi.fn();
    const ref = createRef<View>();
    const draw = (disabled: boolean) => (
      <Pressable ref={ref} disabled={disabled} hitSlop={LARGE_HIT_SLOP} onPress={onPress}>
        <Text>Open</Text>
      </Pressable>
    );
    const { rerender } = render(draw(false));
    fireEvent.click(screen.getByRole('button', { name: 'Open' }));
    expect(onPress).toHaveBeenCalledOnce();
    // The ref has to pass through the wrappers to the view, which has a measure method from the
    // toolkit.
    expect(ref.current?.measure).toBeTypeOf('function');

    rerender(draw(true));
    fireEvent.click(screen.getByRole('button', { name: 'Open' }));
    // Still the one call from before: the disabled click added none.
    expect(onPress).toHaveBeenCalledOnce();
  },
);

it('takes the touches beside a small picture, too', () => {
  render(<CvnPressable aria-label="Close" hitSlop={LARGE_HIT_SLOP} onPress={vi.fn()} />);
  const { position, top, left } = (screen.getByRole('button').firstElementChild as HTMLElement).style;
  // The layer is the first child, and a slop of 10 is negated to reach 10 pixels past the edge.
  expect([position, top, left]).toEqual(['absolute', '-10px', '-10px']);
});

it('keeps presses from what lies behind it, without being a control itself', () => {
  const behind = vi.fn();
  render(
    <CvnPressable onPress={behind}>
      <CvnPressableWithoutFeedback testID="content">
        <Text>Content</Text>
      </CvnPressableWithoutFeedback>
    </CvnPressable>,
  );
  fireEvent.click(screen.getByText('Content'));
  expect(behind).not.toHaveBeenCalled();
  // Without onPress and onLongPress the base takes the view out of the tab order.
  expect(screen.getByTestId('content').tabIndex).toBe(-1);
});

it('follows a link once with Enter', () => {
  const onPress = vi.fn();
  render(<CvnPressableWithoutFeedback role="link" onPress={onPress} />);
  fireEvent.keyDown(screen.getByRole('link'), { key: 'Enter' });
  // The key is also released, so that a second call on its way up would show.
  fireEvent.keyUp(screen.getByRole('link'), { key: 'Enter' });
  expect(onPress).toHaveBeenCalledOnce();
});

/**
 * The two keys make React replace the button and not reuse it, so the next click meets a new
 * element.
 */
const DialogOverPage = ({ onOpen }: { onOpen(): void }) => {
  const [isAsked, setIsAsked] = useState(true);
  useStrayPresses();
  return isAsked ? (
    <CvnPressable key="dialog" aria-label="Okay" onPress={() => setIsAsked(false)} />
  ) : (
    <CvnPressable key="page" aria-label="Open" onPress={onOpen} />
  );
};

it('leaves alone what comes to lie under the second half of a double press', () => {
  const onOpen = vi.fn();
  render(<DialogOverPage onOpen={onOpen} />);
  fireEvent.click(screen.getByLabelText('Okay'), { detail: 1 });
  // Counts 2 and 3 go on from the click on Okay, which is still the last control pressed, so both
  // are stopped.
  for (const detail of [2, 3]) fireEvent.click(screen.getByLabelText('Open'), { detail });
  expect(onOpen).not.toHaveBeenCalled();
  // A count of 1 makes Open the last control pressed, so the 2 after it passes as well: two calls.
  for (const detail of [1, 2]) fireEvent.click(screen.getByLabelText('Open'), { detail });
  expect(onOpen).toHaveBeenCalledTimes(2);
});

/**
 * The name is also the key, so another name puts a new element under the finger.
 */
const FirstRow = ({ name, onPress }: { name: string; onPress(): void }) => {
  useStrayPresses();
  return <CvnPressable key={name} aria-label={name} onPress={onPress} />;
};

it('leaves alone what comes to lie under a finger', () => {
  const onPress = vi.fn();
  const { rerender } = render(<FirstRow name="Hill Clinic" onPress={onPress} />);
  const lift = () => {
    const click = createEvent.click(screen.getByRole('button'));
    // Where the press began matters only for a click by touch, so the event is given that
    // pointerType.
    fireEvent(screen.getByRole('button'), Object.defineProperty(click, 'pointerType', { value: 'touch' }));
  };
  fireEvent.pointerDown(screen.getByRole('button'));
  // The button that took the pointerdown is gone before the click, and does not contain its
  // target.
  rerender(<FirstRow name="Riverside" onPress={onPress} />);
  lift();
  expect(onPress).not.toHaveBeenCalled();
  fireEvent.pointerDown(screen.getByRole('button'));
  lift();
  expect(onPress).toHaveBeenCalledOnce();
});

/**
 * Gives usePause the shape of useSinglePress, so one test runs both. The check has to come before
 * begin, which would otherwise block its own press.
 */
const usePausedPress = (onPress: () => void) => {
  const pause = usePause();
  return () => {
    if (pause.isOn()) return;
    pause.begin();
    onPress();
  };
};

it.each([useSinglePress, usePausedPress])(
  'goes by when a press was made, and not by when a busy browser hands it over (%o)',
  (useGuard) => {
    vi.spyOn(performance, 'now').mockReturnValue(5000);
    onTestFinished(() => void vi.restoreAllMocks());
    const onStep = vi.fn();
    const { result } = renderHook(() => useGuard(onStep));
    render(<CvnPressable aria-label="Next step" onPress={result.current} />);
    const pressAt = (timeStamp: number) => {
      // An event's timeStamp is read-only, so an own property is laid over it.
      const click = createEvent.click(screen.getByLabelText('Next step'));
      fireEvent(
        screen.getByLabelText('Next step'),
        Object.defineProperty(click, 'timeStamp', { value: timeStamp }),
      );
    };
    pressAt(5000);
    vi.mocked(performance.now).mockReturnValue(9000);
    // Made 200 ms after the first press but handled at 9000. By the clock it would pass; by its
    // timeStamp it falls within the 400 ms of one guard and the 700 ms of the other.
    pressAt(5200);
    expect(onStep).toHaveBeenCalledOnce();
    // Made 4000 ms after the first, so it is past both limits.
    pressAt(9000);
    expect(onStep).toHaveBeenCalledTimes(2);
  },
);
