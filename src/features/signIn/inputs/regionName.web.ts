/**
 * Names regions through the browser's own data, in the language of the first call.
 */
let names: Intl.DisplayNames | undefined;

export const regionName = (region: string, language?: string) => {
  names ??= new Intl.DisplayNames(language, { type: 'region' });
  return names.of(region);
};
