/*
 * Shows the insight report prompt on a preview card, with its slice of the store already filled
 * in. A successful report is logged as 'onSubmit'.
 */
import { InsightReportPrompt } from '@/features/reports/InsightReportPrompt';
import { CardView } from '@/ui/card/CardView';
import { action } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

/**
 * The constant's name becomes the slice key through the shorthand below, so renaming it would seed
 * a different slice.
 */
const INSIGHT_REPORT = {
  showReportPrompt: true,
  reportedContextName: 'Reported Context Name',
  reportedContextIsrls: ['fakeISRL'],
};

export const reportPrompt: StoryGroup = {
  kind: 'Prompt - ReportPrompt',
  decorators: [storeAndCentring({ INSIGHT_REPORT }), inOwnStack('ReportPrompt Story')],
  stories: {
    'Mock ReportPrompt': () => (
      <CardView isGalleryPreview>
        <InsightReportPrompt topLevelItemId="falseISRL" onSuccess={action('onSubmit')} />
      </CardView>
    ),
  },
};
