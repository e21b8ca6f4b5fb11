/*
 * Plays the scroll events of a movement by hand, since the mocked `scroll` records where a press
 * leads but moves nothing. Fake timers decide whether a page exactly in place was passed or halted
 * at. Both halves share one carousel, so the second starts at rest on page 2.
 */
import { act, fireEvent, render } from '@testing-library/react';
import { createRef } from 'react';
import { Text } from 'react-native';
import { fakeLayout } from '@/ui/fakeLayout';
import { Carousel, type CarouselHandle } from './Carousel';

test('a page that passes exactly in place neither counts as shown nor changes where the next press leads, unless it halts there', () => {
  const width = window.innerWidth;
  fakeLayout({ width, height: 800 });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const scroll = vi.fn();
  Element.prototype.scroll = scroll;
  const onPageChange = vi.fn();
  const carousel = createRef<CarouselHandle>();
  const pages = [1, 2, 3, 4].map((page) => <Text key={page}>{page}</Text>);
  const { container } = render(<Carousel ref={carousel} pages={pages} onPageChange={onPageChange} />);
  const view = container.firstElementChild as HTMLElement;
  const moveTo = (page: number) => {
    // 50 ms stay below the carousel's halt time of 200, so the next event still cancels the timer
    // of a passed page.
    act(() => vi.advanceTimersByTime(50));
    view.scrollLeft = page * width;
    fireEvent.scroll(view);
  };

  carousel.current?.scrollToPage(2);
  moveTo(1);
  carousel.current?.next();
  expect(scroll).toHaveBeenLastCalledWith(expect.objectContaining({ left: 3 * width }));
  // Page 2 is passed on the way to 3; the way back to it then runs against the aim and settles at
  // once.
  for (const page of [2, 3, 2]) moveTo(page);
  expect(onPageChange.mock.calls).toEqual([[3], [2]]);

  carousel.current?.scrollToPage(0);
  moveTo(1);
  act(() => vi.advanceTimersByTime(1000));
  expect(onPageChange).toHaveBeenLastCalledWith(1);
  carousel.current?.next();
  expect(scroll).toHaveBeenLastCalledWith(expect.objectContaining({ left: 2 * width }));
});
