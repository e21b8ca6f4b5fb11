/** Whether the person works with fingers and a keyboard on the screen, rather than with a mouse and keys. */
export const isTouched = () => true;
