/** Phones have no focus to lose. */
export const useFocusRescue = () => undefined;
