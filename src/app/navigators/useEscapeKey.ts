/** Phones have a back button instead, which the navigators know. */
export const useEscapeKey = () => undefined;
