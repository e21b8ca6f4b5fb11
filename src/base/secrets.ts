export const HIDDEN = '[hidden]';

const SECRET_WORDS =
  'token|password|secret|api_?key|authorization|verification|auth_?code|card_?number|cvc|cvv|phone|mail';
/** "file" holds the contents of one that is uploaded, "et" the token with which a link opens a case. */
const SECRET_NAME = new RegExp(`${SECRET_WORDS}|^(?:file|et)$`, 'i');

// The same names inside texts: queries ("?token=…") and JSON ('"auth_token":"…"'). Each word is looked at once,
// from its start: texts may be long, and whole files in base64.
const SECRET_IN_TEXT = new RegExp(
  String.raw`(?<![\w-])((?=[\w-]*(?:${SECRET_WORDS})|et\b(?!-))[\w-]+\\?"?\s*[=:]\s*\\?"?)([^"\\&\s,}]+)`,
  'gi',
);

/** Errors have a "code", too; that of a login has six digits. */
const isLoginCode = (name: string, value: unknown) =>
  /code$/i.test(name) && typeof value !== 'object' && /^\d{6}$/.test(String(value));
const LOGIN_CODE_IN_TEXT = /(code\\?"?\s*[=:]\s*\\?"?)\d{6}\b/gi;

const BEARER = /(\bBearer(?:\s+|%20))[^"\\&\s,}]+/gi;

const LETTER = String.raw`\w\u00c0-\u1fff`;

/** Calls get these without a name, too. */
const PERSONAL = new RegExp(
  [
    // An e-mail address, also as a query spells it.
    String.raw`(?<![${LETTER}.+%-])[${LETTER}.+%-]+(?:@|%40)[${LETTER}-]+(?:\.[${LETTER}-]+)+`,
    // A phone number in its international form.
    String.raw`\+\d{8,15}\b`,
    // The number of a card, as it is printed on it.
    String.raw`(?<![\w-])\d{4}(?:[ -]\d{3,6}){2,4}(?![\w-])`,
  ].join('|'),
  'g',
);

const MAX_DEPTH = 8;

const sensitiveFunctions = new WeakSet<object>();
const secretValues = new Set<string>();

/** Marks a service function whose arguments must not be written into reports or error messages. */
export const markSensitive = <Fn extends (...args: never[]) => unknown>(fn: Fn): Fn => {
  sensitiveFunctions.add(fn);
  return fn;
};

// Anything shorter would also be found in innocent words.
const SHORTEST_SECRET = 6;

/** From now on this very text is masked, wherever it turns up. */
export const hideValue = (value: string | null | undefined) => {
  if (value && value.length >= SHORTEST_SECRET) secretValues.add(value);
};

const maskText = (text: string) => {
  let masked = text;
  for (const secret of secretValues) masked = masked.replaceAll(secret, HIDDEN);
  // Those that hold blanks come first: a named secret is hidden only up to the next one.
  masked = masked.replace(PERSONAL, HIDDEN);
  for (const named of [BEARER, LOGIN_CODE_IN_TEXT, SECRET_IN_TEXT])
    masked = masked.replace(named, `$1${HIDDEN}`);
  return masked;
};

const mask = (value: unknown, above: readonly object[]): unknown => {
  if (typeof value === 'string') return maskText(value);
  if (typeof value === 'bigint') return String(value);
  if (typeof value !== 'object' || value === null || value instanceof Date) return value;
  if (above.includes(value) || above.length >= MAX_DEPTH) return '[…]';
  const path = [...above, value];
  if (value instanceof Error) return { name: value.name, message: maskText(value.message) };
  if ('toJSON' in value && typeof value.toJSON === 'function') return mask(value.toJSON(), path);
  if (Array.isArray(value)) return value.map((entry) => mask(entry, path));
  return Object.fromEntries(
    Object.entries(value).map(([name, entry]) => [
      name,
      entry && (SECRET_NAME.test(name) || isLoginCode(name, entry)) ? HIDDEN : mask(entry, path),
    ]),
  );
};

/** A copy that may leave the device: everything stays readable but the secrets. */
export const maskSecrets = <Value>(value: Value): Value => mask(value, []) as Value;

/** What a report may say about the arguments of a call. */
export const describeArguments = (fn: unknown, args: unknown): unknown =>
  typeof fn === 'function' && sensitiveFunctions.has(fn) ? HIDDEN : maskSecrets(args);
