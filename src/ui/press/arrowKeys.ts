const STEPS: Record<string, number | undefined> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };

/** The control to which a key leads from the one that has the focus; after the last comes the first. */
export const nextByArrow = (controls: HTMLElement[], from: EventTarget | undefined, key: string) => {
  const step = STEPS[key];
  return step ? controls.at((controls.indexOf(from as HTMLElement) + step) % controls.length) : undefined;
};
