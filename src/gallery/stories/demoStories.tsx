/*
 * Registers the ticker and count-up demos, each as one centred story without props, so anything
 * that moves or changes is handled inside the demo.
 */
import { CountUpDemo } from '../demos/CountUpDemo';
import { TickerDemo } from '../demos/TickerDemo';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

export const ticker: StoryGroup = {
  kind: 'Ticker',
  decorators: [CenterView],
  stories: { Demo: () => <TickerDemo /> },
};

export const countUp: StoryGroup = {
  kind: 'CountUp',
  decorators: [CenterView],
  stories: { Demo: () => <CountUpDemo /> },
};
