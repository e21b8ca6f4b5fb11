/** A page is always as new as its server: nothing is installed over the air. */
export const fetchUpdateLabel = async (): Promise<string | null> => null;
