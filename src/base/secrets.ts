const HIDDEN = '[hidden]';

/**
 * Texts leave the device only under these names, which say which record it is, of what kind, and where in the app. What
 * stands under any other may have been written by people, and be about a patient.
 */
const TELLING_NAME = new RegExp(
  [
    '(?:isrl(?:_?str(?:ing)?)?|id|uuid|hash)s?$',
    '(?:type|status|role|method|level|severity|screen)$',
    '^(?:environment|app_name|app_version|app_state|source|container_name|option|step|step_name)$',
    '^(?:metric|currency|rating_enum|report_reason|new_availability|cancel_button_text|error_name)$',
    '^(?:code|fn|args|call_?data|fields|family|saga|watcher|route|slice|piece|key|entryKey)$',
    '^(?:model_?name|appStateFieldIndex|animation|hideTrigger|\\w+Stack)$',
  ].join('|'),
  'i',
);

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

const secretValues = new Set<string>();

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

/** Engines quote what they could not read: `Unexpected token 'M', "Mrs Smith" is not valid JSON`. */
const withoutQuote = (message: string) =>
  message.endsWith(' is not valid JSON')
    ? 'A text is not valid JSON'
    : message.replace(/(' in |on string |Unexpected identifier ).+/s, `$1${HIDDEN}`);

/** What an error complains of stays readable, though not the text that it stumbled over. */
export const maskMessage = (message: string) => maskText(withoutQuote(message));

/** Where a link leads, and to which case. The case's title may stand before that, and a search behind it. */
const maskAddress = (address: string) => {
  if (!URL.canParse(address)) return HIDDEN;
  const { protocol, host, pathname } = new URL(address);
  return `${protocol}//${host}${/\/o\/\w+/.exec(pathname)?.[0] ?? ''}`;
};

const maskNamed = (text: string, name: string) => {
  if (name === 'url') return maskAddress(text);
  if (name === 'error_message') return maskMessage(text);
  return TELLING_NAME.test(name) ? maskText(text) : text && HIDDEN;
};

/** An entry of a list goes by the name of the list. */
const mask = (value: unknown, name: string, above: readonly object[]): unknown => {
  if (typeof value === 'string') return maskNamed(value, name);
  if (typeof value === 'bigint') return String(value);
  if (typeof value !== 'object' || value === null || value instanceof Date) return value;
  if (above.includes(value) || above.length >= MAX_DEPTH) return '[…]';
  const path = [...above, value];
  if (value instanceof Error) return { name: value.name, message: maskMessage(value.message) };
  if ('toJSON' in value && typeof value.toJSON === 'function') return mask(value.toJSON(), name, path);
  if (Array.isArray(value)) return value.map((entry) => mask(entry, name, path));
  return Object.fromEntries(
    Object.entries(value).map(([field, entry]) => [
      field,
      entry && (SECRET_NAME.test(field) || isLoginCode(field, entry)) ? HIDDEN : mask(entry, field, path),
    ]),
  );
};

/** A copy that may leave the device. It says what it is about, but nothing that people have written. */
export const maskSecrets = <Value extends object>(record: Value): Value => mask(record, '', []) as Value;

const namesIn = (argument: unknown) =>
  argument && typeof argument === 'object' ? Object.keys(argument) : typeof argument;

/** What a report may say about the arguments of a call: what their fields are called. */
export const describeArguments = (args: unknown) => (Array.isArray(args) ? args.map(namesIn) : namesIn(args));
