/** Browsers keep cookies by themselves. */
export const fetchRouteCookie = async (_address: string): Promise<string | null> => null;
