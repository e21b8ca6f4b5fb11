import type { NavigationState, PartialState } from '@react-navigation/native';

interface Route {
  key?: string;
  state?: NavigationState | PartialState<NavigationState>;
}

/** How many fields of each screen hold what somebody typed, and nothing else keeps. */
const fields = new Map<string, number>();

/** Gives what to call once the text is gone. */
export const noteTypedText = (screenKey: string) => {
  fields.set(screenKey, (fields.get(screenKey) ?? 0) + 1);
  return () => {
    const left = (fields.get(screenKey) ?? 0) - 1;
    if (left > 0) fields.set(screenKey, left);
    else fields.delete(screenKey);
  };
};

/** For a screen that has done its work: what was typed there has gone where it belongs. */
export const letGoOfText = (screenKey: string) => fields.delete(screenKey);

/** Whether a screen, or one inside it, would take typed text along as it closes. */
export const holdsTypedText = ({ key, state }: Route): boolean =>
  fields.has(key ?? '') || Boolean(state?.routes.some(holdsTypedText));
