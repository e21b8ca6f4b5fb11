/*
 * Sends mouse and touch events to a Slider and compares the values it reports with those expected.
 * A gesture is written as a string of places, which go turns into a start, its moves and an end.
 * The value stays 2 throughout, so a place is compared with 2 and not with the choice before it.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { fakeLayout } from '@/ui/fakeLayout';
import { Slider } from './Slider';

beforeAll(() => fakeLayout({ width: 120, height: 44 }));

const KINDS = {
  touch: ['touchstart', 'touchmove', 'touchend'],
  mouse: ['mousedown', 'mousemove', 'mouseup'],
} as const;

/** The way: places, each as "x,y". */
const go = (by: keyof typeof KINDS, way: string) => {
  // The last child is the layer that takes the touches; the rail before it lets them through.
  const target = screen.getByRole('slider').lastElementChild as Element;
  const [start, move, end] = KINDS[by];
  const places = way.split(' ').map((place) => place.split(',').map(Number));
  // Three places give a start, two moves and an end; the end has no place of its own and repeats
  // the last.
  [start, ...places.slice(1).map(() => move), end].forEach((kind, step) => {
    const [x, y] = places[step] ?? places.at(-1) ?? [];
    const event = new MouseEvent(kind, { bubbles: true, clientX: x, clientY: y });
    const changedTouches = [{ identifier: 0, target, clientX: x, clientY: y, pageX: x, pageY: y }];
    if (by === 'touch') Object.assign(event, { changedTouches, touches: kind === end ? [] : changedTouches });
    // The toolkit takes movements of the same moment for one.
    Object.defineProperty(event, 'timeStamp', { value: 1 + step });
    fireEvent(target, event);
  });
};

// The marks are 20 points apart, the first at 10.
test.each([
  ['a finger that sets out down changes nothing, wherever it goes on to', 'touch', '90,0 85,60 30,5', []],
  ['a finger that sets out sideways takes the value along', 'touch', '50,0 70,-10 90,-70', [3, 4]],
  ['a tap chooses the value below it', 'touch', '90,0', [4]],
  ['a mouse chooses at once, and drags', 'mouse', '90,0 70,40', [4, 3]],
] as const)('%s', async (_, by, way, chosen) => {
  const onValueChange = vi.fn();
  const track = { trackOffset: 10, trackStyle: { height: 4 } };
  // The marks share 120 - 2 * 10 = 100 points among 5 steps, so x = 90 gives 5 * 80 / 100 = 4.
  render(<Slider {...track} value={2} maximumValue={5} onValueChange={onValueChange} />);
  // It has to be laid out first.
  await waitFor(() => {
    // waitFor may run this several times, and calls from an earlier attempt must not count.
    onValueChange.mockClear();
    go(by, way);
    expect(onValueChange.mock.calls.flat()).toEqual(chosen);
  });
});
