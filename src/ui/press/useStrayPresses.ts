/** Only a mouse counts its presses. */
export const useStrayPresses = () => undefined;
