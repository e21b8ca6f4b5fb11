import type { ScreenComponent } from './lazyScreen';

/** On a device a screen that changes its pane is drawn anew, from what the store holds of it. */
export const keepScreen = (Screen: ScreenComponent) => Screen;

export const ScreenKeeper = () => null;
