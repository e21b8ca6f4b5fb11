/*
 * Registers two chart demos, each as a single centred story; whatever data or state they need must
 * come from the demos, as no props are passed.
 */
import { ImpactWidgetDemo, RectangleDemo } from '../demos/chartDemos';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

export const rectangle: StoryGroup = {
  kind: 'Rectangle',
  decorators: [CenterView],
  stories: { Demo: () => <RectangleDemo /> },
};

export const impactWidget: StoryGroup = {
  kind: 'ImpactWidgetSummary',
  decorators: [CenterView],
  stories: { Demo: () => <ImpactWidgetDemo /> },
};
