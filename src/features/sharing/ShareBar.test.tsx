/*
 * Presses the bar's link buttons against a served app and looks up each short link that leaves the
 * app, to see that its target carries the "et" parameter.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { isrlUtils } from '@/models/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { ShareBar } from './ShareBar';

/**
 * Hoisted, because the mock below is moved above the imports and needs the array by then.
 */
const passedOn = vi.hoisted((): string[] => []);
vi.mock('@/base/platform', async (load) => {
  // The new length is above 0, so this resolves to true, which copying takes as success.
  const passOn = async (text: string) => passedOn.push(decodeURIComponent(text)) > 0;
  return { ...(await load<object>()), copyTextToClipboard: passOn, openURL: passOn };
});

const service = await serveApp();

test('each button of the bar passes on a link that lets its reader into the case', async () => {
  const { isrl } = await service.control('POST', 'cases', { title: 'Fever', status: 'DR', creator_id: 7 });
  render(
    <Provider store={await startSignedIn(service)}>
      <ShareBar itemIsrl={isrlUtils.fromString(isrl)} />
    </Provider>,
  );
  const buttons = ['Copy link', 'Messages', 'Email', 'X / Twitter', 'Facebook'];
  for (const [before, name] of buttons.entries()) {
    fireEvent.click(screen.getByText(name));
    // Waiting before the next click keeps the entries in the order of the buttons.
    await waitFor(() => expect(passedOn).toHaveLength(before + 1));
  }
  const { shortLinks } = service.getState();
  expect(passedOn.map((text) => shortLinks.get(text.match(/\/(s\w{7})\b/)?.[1] ?? ''))).toEqual(
    buttons.map(() => expect.stringContaining('?et=')),
  );
});
