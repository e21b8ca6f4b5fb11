import { en } from './strings/en';

export type StringKey = keyof typeof en;

/** Keys that callers put together from the name of a profile field; not each of them has a text. */
type ComposedKey = `edit_profile_${string}_hint`;

export const uiStrings: Readonly<Record<StringKey, string>> = en;

const reported = new Set<string>();
let reportMissing: (key: string) => void = () => {};

/** Crash reporting needs these texts itself, so it asks to hear of missing ones instead of being called. */
export const onMissingText = (listener: (key: string) => void) => {
  reportMissing = listener;
  for (const key of reported) listener(key);
};

/** "edit_profile_specialties_hint" reads "Specialties": no text to be proud of, but a text. */
const textFromKey = (key: string) => {
  const words = key.replace(/^(edit_profile|error)_/, '').replace(/_(title|subtitle|desc|body|hint)$/, '');
  return words.charAt(0).toUpperCase() + words.slice(1).replaceAll('_', ' ');
};

/** The text of a key, exactly as stored: `fill` puts values into its placeholders. */
export const t = (key: StringKey | ComposedKey): string => {
  const text = Object.hasOwn(en, key) ? uiStrings[key as StringKey] : '';
  if (text) return text;
  if (!reported.has(key)) {
    reported.add(key);
    reportMissing(key);
  }
  return textFromKey(key);
};

const PLACEHOLDER = /%(?:impactCost|impact|length|version|label|[dsen])/g;

type Placeholder = '%d' | '%s' | '%e' | '%n' | '%length' | '%impact' | '%impactCost' | '%version' | '%label';

/** Puts each value in place of the first placeholder of its name; the others stay for a later caller. */
export const fill = (text: string, values: Partial<Record<Placeholder, string | number>>): string => {
  const open = new Map(Object.entries(values));
  return text.replace(PLACEHOLDER, (placeholder) => {
    const value = open.get(placeholder);
    open.delete(placeholder);
    return value === undefined ? placeholder : String(value);
  });
};
