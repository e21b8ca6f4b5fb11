/** An address with its scheme or "www.", an e-mail address, or anything else that reads like a host. */
export type LinkKind = 'web' | 'email' | 'bare';

export interface TextPiece {
  text: string;
  link?: LinkKind;
}

const WORD = String.raw`(?:\w|%[\da-f]{2})`;
const PATH = String.raw`(?:[-+~.\w]|%[\da-f]{2})`;

/** More than any host has. Without a bound, a run of labels that leads nowhere is read again from each of them. */
const MAX_LABELS = 12;

// Each begins only where a word begins, so that a long run of letters is read once and not from every letter.
const patterns: [LinkKind, RegExp][] = [
  ['web', /(?<![\w@])(?:https?:\/\/|www\.)[^\s<>"]+/gi],
  ['email', /(?<![\w.+%-])[\w.+%-]+@(?:[a-z\d-]+\.)+[a-z]{2,}/gi],
  [
    'bare',
    // No host ends in a label that begins with a digit, but many a value does: "12.5mg".
    new RegExp(
      String.raw`(?<!\w)(?:(?:\w+:)?//)?(?:(?<!%)${WORD}+(?::${WORD}+)?@)?(?:\w[\w-]{0,253}\w\.){1,${MAX_LABELS}}[a-z]\w{1,62}(?::\d+)?` +
        String.raw`(?:/${PATH}*)*(?:\?(?:&?${PATH}=?)*)?(?:#${PATH}*)?`,
      'gi',
    ),
  ],
];

/** Longer than any address that a person writes or taps. */
const MAX_ADDRESS_LENGTH = 2000;

const count = (text: string, character: string) => text.split(character).length - 1;

/** A full stop or bracket behind an address belongs to the sentence, unless the address opened the bracket. */
const withoutPunctuation = (address: string): string => {
  let end = address.length;
  let unopened = count(address, ')') - count(address, '(');
  for (; end > 0; end -= 1) {
    const last = address.charAt(end - 1);
    if (last === ')' ? unopened <= 0 : !".,;:!?'*]}".includes(last)) break;
    if (last === ')') unopened -= 1;
  }
  return address.slice(0, end);
};

const isLink = (kind: LinkKind, address: string) =>
  address.length <= MAX_ADDRESS_LENGTH &&
  (kind !== 'web' || /(?:\/\/|www\.)\w/i.test(address)) &&
  // Other schemes are no web pages, and some are scripts.
  (kind !== 'bare' || !/^\w+:\/\//.test(address));

const splitBy = (kind: LinkKind, pattern: RegExp, text: string): TextPiece[] => {
  const pieces: TextPiece[] = [];
  let cursor = 0;
  for (const { 0: match, index } of text.matchAll(pattern)) {
    const address = kind === 'web' ? withoutPunctuation(match) : match;
    if (!isLink(kind, address)) continue;
    if (index > cursor) pieces.push({ text: text.slice(cursor, index) });
    pieces.push({ text: address, link: kind });
    cursor = index + address.length;
  }
  if (cursor < text.length) pieces.push({ text: text.slice(cursor) });
  return pieces;
};

/** What every address has somewhere, and most sentences have not. */
const mayHoldLink = /[\w-]\.[a-z]\w|:\/\/|www\./i;

/** Cuts a text at its addresses; what one kind took is not looked at by the next. */
export const splitAtLinks = (text: string): TextPiece[] => {
  if (!mayHoldLink.test(text)) return [{ text }];
  return patterns.reduce<TextPiece[]>(
    (pieces, [kind, pattern]) =>
      pieces.flatMap((piece) => (piece.link ? [piece] : splitBy(kind, pattern, piece.text))),
    [{ text }],
  );
};

const hasWebScheme = /^https?:\/\//i;

export const addressOf = ({ text, link }: TextPiece): string => {
  if (link === 'email') return `mailto:${text}`;
  return hasWebScheme.test(text) ? text : `https://${text.replace(/^\/\//, '')}`;
};
