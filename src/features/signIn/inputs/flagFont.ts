/** Phones draw flags with their own font. */
export const flagFont: string | undefined = undefined;
