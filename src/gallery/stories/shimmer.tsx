/*
 * Shows the shimmer placeholder bar at two sizes, once with square settings left to the component
 * and once with rounded ends.
 */
import { spacingScale } from '@/base/spacing';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

export const shimmer: StoryGroup = {
  kind: 'ShimmerComponent',
  decorators: [CenterView],
  stories: {
    'Shimmer Placeholder': () => <ShimmerBar style={{ width: 200, height: 15 }} />,
    // A radius of 9 is half the height of 18, which makes the ends full half circles.
    ShimmerBar: () => (
      <ShimmerBar style={{ width: 200, marginTop: spacingScale[2], height: 18, borderRadius: 9 }} />
    ),
  },
};
