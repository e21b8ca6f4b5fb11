/** Parts of the browser's toolkit that it doesn't describe itself. */
declare module 'react-native-web/dist/*' {
  // biome-ignore lint/suspicious/noExplicitAny: each module gives a function or table of its own
  const part: any;
  // biome-ignore lint/style/noDefaultExport: as the toolkit has it
  export default part;
}
declare module 'react-native-web/dist/modules/useLocale' {
  type Direction = 'ltr' | 'rtl' | 'auto';
  export const LocaleProvider: import('react').ComponentType;
  export function useLocaleContext(): { direction: Direction };
  export function getLocaleDirection(locale: string): Direction;
}
declare module 'react-native-web/dist/exports/Text/TextAncestorContext' {
  const TextAncestorContext: import('react').Context<boolean>;
  // biome-ignore lint/style/noDefaultExport: as the toolkit has it
  export default TextAncestorContext;
}
declare module 'react-native-web/dist/modules/forwardedProps' {
  type Names = Record<string, true>;
  export const accessibilityProps: Names;
  export const clickProps: Names;
  export const defaultProps: Names;
  export const focusProps: Names;
  export const keyboardProps: Names;
  export const mouseProps: Names;
  export const styleProps: Names;
  export const touchProps: Names;
}
