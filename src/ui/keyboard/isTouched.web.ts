// Kept, as every row of a chat asks.
const coarsePointer = window.matchMedia('(pointer: coarse)');

export const isTouched = () => coarsePointer.matches;
