import { cleanup, render } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { WebViewScreen } from './WebViewScreen';

afterEach(cleanup);

const pageOf = (url: string) => {
  const props = { navigation: { setOptions: vi.fn() }, route: { params: { url } } };
  const { container } = render(
    <WebViewScreen {...(props as unknown as ComponentProps<typeof WebViewScreen>)} />,
  );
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
