/*
 * Draws the CME prompt inside a preview card and the CME section in a filled frame. Both groups
 * use the store decorator and a named stack. The prompt is given a credit object worth 0, the
 * section is given null.
 */
import { CmePrompt } from '@/features/cme/CmePrompt';
import { CmeSection } from '@/features/cme/CmeSection';
import { CmeCredit } from '@/models/cme';
import { CardView } from '@/ui/card/CardView';
import { action, ignore } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { Fill } from '../kit/frames';
import type { StoryGroup } from '../kit/story';

const noCredit = CmeCredit.fromJS({ credits: 0 });
/**
 * Shaped like a React ref, but current stays null, so no router stands behind the prompt.
 */
const noRouter = { current: null };

export const cmePrompt: StoryGroup = {
  kind: 'Prompt - CmePrompt',
  decorators: [storeAndCentring(), inOwnStack('CmePrompt Story')],
  stories: {
    'Mock CmePrompt': () => (
      <CardView isGalleryPreview>
        <CmePrompt cmeCredit={noCredit} promptRouterRef={noRouter} onCancel={ignore} />
      </CardView>
    ),
  },
};

/**
 * Both section stories pass a null credit. They differ only in the callback: one ignores the
 * press, the other reports it as redemptionPress.
 */
const section = (redemptionPress: () => void) => () => (
  <Fill>
    <CmeSection cmeCredit={null} redemptionPress={redemptionPress} />
  </Fill>
);

export const cmeSection: StoryGroup = {
  kind: 'CmeSection',
  decorators: [storeAndCentring(), inOwnStack('CME Section Story')],
  stories: {
    'Cme section redeemed': section(ignore),
    'Cme section redeemable': section(action('redemptionPress')),
  },
};
