export const isTouched = () => window.matchMedia('(pointer: coarse)').matches;
