/*
 * Draws `Text` into a test DOM and checks what a reader gets from it: styles, tags, Markdown,
 * inline components and links. Small helpers draw a message and read back its text, its links and
 * its inline styles. Opening an address is mocked for the whole file, while navigation, the store
 * and fetching are replaced in the tests that need them, so that a click can be followed to its
 * destination. Mocks and registered parts outlive a single test, which is why some tests clear
 * them first.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { openURL } from '@/base/platform';
import { rootUrl, SHORT_LINK_ROOT_URL } from '@/base/settings';
import { getPlaintextAndMetadataFromXmlString } from '@/models/markup/parse';
import { MainNavigationService } from '@/navigation/service';
import { StoreSingletons } from '@/runtime/store/handles';
import { THEMES } from '@/ui/theme/themes';
import {
  type InlineAgentProps,
  type InlineImpactProps,
  type InlineScoreProps,
  inlineParts,
  registerInlineParts,
} from './inline';
import { type Props, Text } from './Text';
import { TEXT_BOLDNESS } from './textClasses';

// Everything else in the module stays real; only the call that would leave the page is replaced.
vi.mock('@/base/platform', async (load) => ({ ...(await load<object>()), openURL: vi.fn() }));

const draw = (props: Props) => render(<Text {...props} />).container.firstElementChild as HTMLElement;
/**
 * `props` comes last, so a test can switch off what is switched on here.
 */
const message = (text: string, props?: Props) => draw({ enableParsingData: true, children: text, ...props });
/**
 * The `query` form gives an empty list where there are no links; the `get` form would throw.
 */
const links = () => screen.queryAllByRole('link').map(({ textContent }) => textContent);
const styled = (text: string) => screen.getByText(text).style;

describe('Text', () => {
  it('takes its face from the boldness, and from the bold flag where there is none', () => {
    // Computed styles are read here because the face may come from a class and not from the
    // element itself.
    const weight = (props: Props) => getComputedStyle(draw({ children: 'x', ...props })).fontWeight;
    expect([
      weight({}),
      weight({ isBold: true }),
      weight({ isBold: true, boldness: TEXT_BOLDNESS.HEAVY }),
    ]).toEqual(['400', '600', '800']);
    // A superscript takes the size of its class, here p3, times `SUPERSCRIPT_SIZE_MOD`.
    expect(getComputedStyle(draw({ children: 'x', type: 'p3', superscript: true })).fontSize).toBe('9.6px');
  });

  it('draws tags in their style and everything else as it is written', () => {
    // Three things here only look like tags and must survive as text: a "<" before a number, an
    // unknown tag, and a `<b>` that is never closed.
    const { textContent } = message('K <3.5 <b>bold <i>both</i></b> <s>a<u>b</u></s> <lic>c</lic> <b>open');
    expect(textContent).toBe('K <3.5 bold both ab <lic>c</lic> <b>open');
    expect(styled('both')).toMatchObject({ fontWeight: '600', fontStyle: 'italic' });
    // The inner tag has to repeat the outer line, because one `textDecorationLine` value replaces
    // another instead of adding to it.
    expect(styled('b').textDecorationLine).toBe('underline line-through');
  });

  it('leaves a message alone while it is not parsed', () => {
    expect(message('<b>a</b> www.who.int', { isDisabled: true }).textContent).toBe('<b>a</b> www.who.int');
    expect(links()).toEqual([]);
  });

  it('draws the spans of a plaintext, and only what lies inside them', () => {
    const { plaintext, metadata } = getPlaintextAndMetadataFromXmlString({ xmlString: 'a <b>b</b> c' });
    expect(draw({ value: plaintext, markupMetadata: metadata }).textContent).toBe('a b c');
    // Without the first span only "b" is covered, and the text outside it disappears instead of
    // being drawn plain.
    expect(draw({ value: plaintext, markupMetadata: metadata.slice(1) }).textContent).toBe('b');
    // A span of length 0 doesn't count as markup, so `Text` falls back to its children.
    const empty = [{ tag: 'b', startPos: 0, length: 0 }];
    expect(draw({ value: plaintext, markupMetadata: empty, children: 'child' }).textContent).toBe('child');
  });

  it('reads Markdown when asked to, and shows the values in it before that', async () => {
    const text = draw({
      enableMarkdownParsing: true,
      children: '**Sepsis** is *likely*\n\n- pH &lt;7.2',
    });
    // The lazy reader hasn't loaded yet, so this is the fallback: the asterisks are still there,
    // but "&lt;" is already decoded.
    expect(text.textContent).toContain('pH <7.2');
    await waitFor(() => expect(text.textContent).toBe('Sepsis is likely\n\n- pH <7.2'));
    expect(styled('Sepsis').fontWeight).toBe('600');
  });
});

const Impact = ({ val, textColor, symbolColor }: InlineImpactProps) => (
  <Text>{`${val} ${textColor} ${symbolColor}`}</Text>
);
const Agent = ({ agentName, agentIsrl }: InlineAgentProps) => (
  <Text>{`${agentName} ${agentIsrl?.objectId}`}</Text>
);
const Score = ({ score, maxScore, label }: InlineScoreProps) => (
  <Text>{`${label} ${score}/${maxScore}`}</Text>
);

describe('components inside a text', () => {
  beforeAll(() => registerInlineParts({ Impact, Agent, Score }));
  // The registry belongs to the module, so parts left in it would also be drawn by the tests that
  // follow.
  afterAll(() => {
    for (const part of Object.keys(inlineParts)) delete inlineParts[part as keyof typeof inlineParts];
  });
  const { impactGradient, impactGradientStart } = THEMES.light.colors;
  const inGradient = `${impactGradient} ${impactGradientStart}`;

  // An amount is cleared of floating-point noise (0.30000000000000004 gives 0.3). Without the
  // attribute the number comes from the text, but an unreadable attribute gives 0 and not the
  // text's 5. A score of 85 is shown as 8.5 out of 10.
  it.each([
    ['<impact amount="7.5">x</impact>', `7.5 ${inGradient}`],
    ['<impact amount="0.30000000000000004">x</impact>', `0.3 ${inGradient}`],
    ['<impact>5 Impact</impact>', `5 ${inGradient}`],
    ['<impact amount="many">5 Impact</impact>', `0 ${inGradient}`],
    ['<impact amount="5" no-gradient="true">5 Impact</impact>', '5 red red'],
    ['<agent isrl="CAEQABgAIAE=" ovh="">@<b>Ann</b></agent>', '@Ann 1'],
    ['<agent isrl="no isrl" ovh="">@Ann</agent>', '@Ann undefined'],
    ['<syn score="85"> Sepsis </syn>', 'Convergence score 8.5/10\nSepsis\n'],
  ])('draws %s', (markup, expected) => {
    // The red is there for the `no-gradient` case, which takes both of its colours from the text.
    expect(message(markup, { style: { color: 'red' } }).textContent).toBe(expected);
  });

  // `Agent` is still registered here, so it is the flag alone that keeps the mention as text.
  it('stay text where a text input needs them so', () => {
    const { textContent } = message('<agent isrl="x" ovh="">@Ann</agent>', {
      useComponentForMetadataRender: false,
    });
    expect(textContent).toBe('@Ann');
  });
});

describe('links', () => {
  const offerCopy = vi.fn();
  beforeEach(() => registerInlineParts({ offerCopy }));

  // Measurements are no addresses, and an address ends before a broken escape such as "%zz". A
  // closing bracket stays if it was opened within the address, while the one after it and the full
  // stop are left out. Schemes other than web ones give no link.
  it.each([
    ['T 37.25, 12.5mg, notes.txt, a.co, example.com/a%zz', ['notes.txt', 'example.com/a']],
    ['(see https://a.org/x_(y).) or WWW.who.int!', ['https://a.org/x_(y)', 'WWW.who.int']],
    ['mail a.b@who.int, not a@b', ['a.b@who.int']],
    ['javascript:alert(1) javascript://who.int/%0aalert(1) ftp://who.int/a', []],
    ['http:// www. https://', []],
  ])('finds the addresses in %j', (text, expected) => {
    message(text);
    expect(links()).toEqual(expected);
  });

  it.each([
    ['https://who.int/a?b=c', 'https://who.int/a?b=c'],
    ['WWW.who.int', 'https://WWW.who.int'],
    ['who.int/a', 'https://who.int/a'],
  ])('leaves %s to the browser, which can show any page', (text, url) => {
    message(text);
    fireEvent.click(screen.getByRole('link'));
    expect(openURL).toHaveBeenCalledWith(url);
  });

  it('opens the pages of the service itself inside the app', () => {
    const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined);
    const url = `${rootUrl}/terms`;
    message(url);
    fireEvent.click(screen.getByRole('link'));
    expect(navigate).toHaveBeenCalledWith('WebviewScreenModal', { url });
  });

  it('opens the case of the service’s own links, and mail addresses outside', () => {
    const dispatch = vi.fn();
    StoreSingletons.store = { dispatch } as never;
    message(`${rootUrl}/o/AbC12?ciid=12 a@who.int`);
    for (const link of screen.getAllByRole('link')) fireEvent.click(link);
    // The list has exactly one call, so the mail address must not reach the store.
    expect(dispatch.mock.calls).toMatchObject([
      [{ payload: { hash: 'AbC12', enterMethod: 'url_link', params: { ciid: '12' } } }],
    ]);
    expect(openURL).toHaveBeenCalledWith('mailto:a@who.int');
  });

  it('opens a case whose address was copied from a browser, and not the app within the app', async () => {
    // Spying again on the same method can return the earlier spy, and the whole list of calls is
    // compared below, so old calls have to go.
    const navigate = vi.spyOn(MainNavigationService, 'navigate').mockReset().mockResolvedValue(undefined);
    message(`${rootUrl}/case/CAEQ-x_1/pack/CAEQ`);
    fireEvent.click(screen.getByRole('link'));
    await waitFor(() =>
      expect(navigate.mock.calls).toMatchObject([['CaseScreen', { itemIsrlStr: 'CAEQ-x_1' }]]),
    );
  });

  it('opens the case that a shared link leads to, the page of one that leads to none, and a tab where that stays unknown', async () => {
    const dispatch = vi.fn();
    StoreSingletons.store = { dispatch } as never;
    const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined);
    const shared = `${SHORT_LINK_ROOT_URL}/s12ab`;
    // Each click below needs its own answer queued before it, or the real `fetch` would run.
    const fetchPage = vi.spyOn(globalThis, 'fetch');
    message(shared);
    // `url` is where the redirects ended, and the hash and parameters of the case are read from
    // it.
    fetchPage.mockResolvedValueOnce({ status: 200, url: `${rootUrl}/o/AbC12?ciid=12` } as Response);
    fireEvent.click(screen.getByRole('link'));
    await waitFor(() =>
      expect(dispatch.mock.lastCall).toMatchObject([{ payload: { hash: 'AbC12', params: { ciid: '12' } } }]),
    );
    // The address is unchanged and leads to no case, so the page itself is shown inside the app.
    fetchPage.mockResolvedValueOnce({ status: 404, url: shared } as Response);
    fireEvent.click(screen.getByRole('link'));
    await waitFor(() => expect(navigate).toHaveBeenCalledWith('WebviewScreenModal', { url: shared }));
    // A failed request leaves the destination unknown, so the link goes to the browser.
    fetchPage.mockRejectedValueOnce(new TypeError('Failed to fetch'));
    fireEvent.click(screen.getByRole('link'));
    await waitFor(() => expect(openURL).toHaveBeenCalledWith(shared));
  });

  it('offers to copy a link that is held, and does not open it then', () => {
    // The fake clock has to be in place before the pointer goes down, because the hold starts its
    // timer then.
    vi.useFakeTimers();
    // Earlier tests opened addresses through this mock, and the last check demands no call at all.
    vi.mocked(openURL).mockClear();
    message('who.int/a');
    fireEvent.pointerDown(screen.getByRole('link'), { button: 0 });
    // This is past the 500 ms after which a press counts as long.
    vi.advanceTimersByTime(600);
    fireEvent.pointerUp(screen.getByRole('link'));
    // A browser sends a click after the release of a long press too, and that click must not open
    // the link.
    fireEvent.click(screen.getByRole('link'));
    expect(offerCopy).toHaveBeenCalledWith('who.int/a');
    expect(openURL).not.toHaveBeenCalled();
    vi.useRealTimers();
  });
});
