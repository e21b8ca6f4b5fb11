/*
 * Shows the media viewer with a video and a PDF, and the media container with one to four
 * pictures. Two helpers return the story functions, one taking a URL and the other a count.
 */
import { MediaPreviewItem } from '@/features/media/viewer/MediaPreviewItem';
import { MediaContainerView } from '@/features/notes/MediaContainerView';
import { MediaItem } from '@/models/media';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import { Fill } from '../kit/frames';
import type { StoryGroup } from '../kit/story';
import { IMAGE_A, PDF_URL, VIDEO_URL } from '../mocks/media';

const page = (mediaUrl: string) => () => (
  <Fill>
    <MediaPreviewItem mediaUrl={mediaUrl} />
  </Fill>
);

export const mediaPreview: StoryGroup = {
  kind: 'Media',
  decorators: [CenterView],
  stories: { Video: page(VIDEO_URL), PDF: page(PDF_URL) },
};

/**
 * Builds as many items as asked for, so 3 gives ids 0, 1 and 2. The picture is the same in each,
 * which leaves the arrangement as the only difference between stories.
 */
const pictures = (count: number) => () => (
  <MediaContainerView
    media={Array.from({ length: count }, (_, index) =>
      MediaItem.fromJS({ id: `${index}`, original: IMAGE_A }),
    )}
    onMediaPress={action('MediaPress')}
    style={{ width: '100%' }}
  />
);

export const mediaContainer: StoryGroup = {
  kind: 'MediaContainerView',
  decorators: [CenterView],
  stories: {
    '1 Image': pictures(1),
    '2 Images': pictures(2),
    '3 Images': pictures(3),
    '4 Images': pictures(4),
  },
};
