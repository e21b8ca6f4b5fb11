/*
 * Runs the link, clipboard and share helpers against stubbed browser functions, and reads the
 * effects from device events, handlers and return values. The handlers given to showAlertsWith and
 * askForPressWith are kept in variables of the platform module, so they stay in force for the
 * tests that follow.
 */
import { onDeviceEvent } from './device/events';
import { askForPressWith, copyTextToClipboard, openURL, shareText, showAlertsWith } from './platform';

test('links go to the browser, and the user hears of those that nothing can open', async () => {
  const alerts: string[] = [];
  const opened: string[] = [];
  showAlertsWith((text) => alerts.push(text));
  onDeviceEvent('opened', (url) => void opened.push(url));
  // A browser returns null for a page opened with noopener, so null must not count as a failure:
  // the first link raises no alert.
  const open = vi.spyOn(window, 'open').mockReturnValue(null);

  await openURL('https://a.example/x');
  await openURL('javascript:alert(1)');
  await openURL('no link');
  expect(opened).toEqual(['https://a.example/x']);
  // The other two links are turned down before they reach the browser.
  expect(open).toHaveBeenCalledTimes(1);
  expect(alerts).toEqual(["Can't open url: javascript:alert(1)", "Can't open url: no link"]);
});

test('a page that comes long after a press waits for another one, as the browser would hold it back', async () => {
  const userActivation = { isActive: false };
  vi.stubGlobal('navigator', { userActivation });
  onTestFinished(() => void vi.unstubAllGlobals());
  const open = vi.spyOn(window, 'open').mockReset();
  const ask = vi.fn<Parameters<typeof askForPressWith>[0]>();
  askForPressWith(ask);
  await openURL('https://a.example/x');
  expect(open).not.toHaveBeenCalled();
  // Changes the stubbed object in place, as a new press would, so the next look at it finds the
  // user active.
  userActivation.isActive = true;
  // The handler's second argument calls openURL again. Nothing is awaited before the expectation,
  // so the page has to open within the press itself.
  ask.mock.lastCall?.[1]();
  expect(open).toHaveBeenCalledWith('https://a.example/x', '_blank', 'noopener,noreferrer');
});

test('an empty text leaves the clipboard alone', () => {
  const copied: string[] = [];
  onDeviceEvent('clipboard', (text) => void copied.push(text));
  // The empty text returns before the clipboard is touched. Neither call is awaited, so the event
  // for "a" must come before the first pause.
  copyTextToClipboard('');
  copyTextToClipboard('a');
  expect(copied).toEqual(['a']);
});

// A missing press sends the text to the clipboard instead. A share still under way counts as
// offered, and the clipboard stays untouched.
test.each([
  ['No recent press', 'NotAllowedError', 'copied'],
  ['An earlier share has not yet completed', 'InvalidStateError', 'offered'],
])('a link that the share sheet refuses for "%s" ends as told (%s)', async (why, name, outcome) => {
  const writeText = vi.fn(async () => {});
  const share = async () => {
    throw new DOMException(why, name);
  };
  vi.stubGlobal('navigator', { share, clipboard: { writeText } });
  expect(await shareText({ message: 'https://a.example/x' })).toBe(outcome);
  expect(writeText.mock.calls).toEqual(outcome === 'copied' ? [['https://a.example/x']] : []);
  vi.unstubAllGlobals();
});
