/*
 * Shows the primary button, the tertiary button and the primary-secondary row, each alone on a
 * card. None is given any props, so what appears comes from the components' own defaults.
 */
import { CardView } from '@/ui/card/CardView';
import { PrimaryCTA, PrimarySecondaryCTARow, TertiaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { CenterView } from '../kit/CenterView';
import { inOwnStack } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const promptCtas: StoryGroup = {
  kind: 'Prompt - CTAs',
  decorators: [CenterView, inOwnStack('PromptCTA Story')],
  stories: {
    Primary: () => (
      <CardView>
        <PrimaryCTA />
      </CardView>
    ),
    Tertiary: () => (
      <CardView>
        <TertiaryCTA />
      </CardView>
    ),
    'Primary Secondary Row': () => (
      <CardView>
        <PrimarySecondaryCTARow />
      </CardView>
    ),
  },
};
