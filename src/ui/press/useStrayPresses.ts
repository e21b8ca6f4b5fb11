/** Only browsers give a press to what has come to lie there: on phones it stays with what it began on. */
export const useStrayPresses = () => undefined;
