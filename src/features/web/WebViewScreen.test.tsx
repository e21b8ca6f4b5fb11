import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { onDeviceEvent } from '@/base/device/events';
import { CvnNavOption } from '@/navigation/options';
import { WebViewScreen } from './WebViewScreen';

afterEach(cleanup);

/**
 * Shared by the tests and not cleared between them, which is why the last call is the one that is
 * read.
 */
const setOptions = vi.fn();

const pageOf = (url: string) => {
  // Holds just what the screen reads, hence the cast.
  const props = { navigation: { setOptions }, route: { params: { url } } };
  const { container } = render(
    <WebViewScreen {...(props as unknown as ComponentProps<typeof WebViewScreen>)} />,
  );
  // Each render has a container of its own, so a frame from an earlier address is not found here.
  return container.querySelector('iframe');
};

test('shows pages at arm’s length, and nothing that would run inside the app', () => {
  const page = pageOf('https://example.org/terms');
  expect(page?.src).toBe('https://example.org/terms');
  expect(page?.getAttribute('sandbox')).not.toContain('allow-same-origin');
  for (const url of ['javascript:alert(1)', ' javascript:alert(1)', 'data:text/html,x', 'file:///etc']) {
    expect(pageOf(url)).toBeNull();
  }
});

test('the button in its header opens the page in the browser', () => {
  const opened = vi.fn();
  onTestFinished(onDeviceEvent('opened', opened));
  vi.spyOn(window, 'open').mockReturnValue(null);
  pageOf('https://example.org/terms');
  const options = setOptions.mock.lastCall?.[0];
  // The header is not part of the screen's own output, so its button is rendered separately.
  render(options[CvnNavOption.HEADER_RIGHT]());
  fireEvent.click(screen.getByRole('button', { name: 'Open in browser' }));
  expect(opened).toHaveBeenCalledWith('https://example.org/terms');
});
