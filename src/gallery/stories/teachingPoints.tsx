/*
 * Shows teaching points with an image, a PDF, a video and a mix of the three, and then the media
 * strip alone. Small builders turn mock paths into media items and those into draft rationales,
 * once at load, so every story that uses a point shares the same object.
 */
import { View } from 'react-native';
import { THUMBNAIL_SIZE } from '@/base/constants';
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { TeachingPointsMedia } from '@/features/media/TeachingPointsMedia';
import { TeachingPoints } from '@/features/summary/teaching/TeachingPoints';
import { ImageVariant, MEDIA_TYPE_ENUM, MediaItem } from '@/models/media';
import { Rationale } from '@/models/rationale';
import { CenterView } from '../kit/CenterView';
import { Fill } from '../kit/frames';
import type { StoryGroup } from '../kit/story';
import { userIsrlOf } from '../mocks/identifiers';
import { IMAGE_A, IMAGE_B, PDF_URL, picturePath, VIDEO_STILL_PATH, VIDEO_URL } from '../mocks/media';

/**
 * Without a thumbnail the list of variants is empty, as for the PDF and the single picture. The id
 * is new on each load, so nothing may rely on its value.
 */
const file = (mediaType: number, original: string, thumbnail?: string) =>
  MediaItem.fromJS({
    id: createUuid(),
    mediaType,
    original,
    variants: thumbnail
      ? [{ variant: ImageVariant.THUMBNAIL, mime: 'image/jpeg', filename: '', url: thumbnail }]
      : [],
  });

const loadTime = new DateTime(Date.now());

/**
 * The text fills both text and teachingPoint, and one load time serves as both creation and
 * update, so points differ only in id, position, text and media.
 */
const point = (id: number, position: number, text: string, entity: Rationale['entity']) =>
  Rationale.fromJS({
    id,
    position,
    text,
    teachingPoint: text,
    entity,
    status: INSIGHT_STATUS_ENUM.DRAFT,
    isTeachingPoint: true,
    isAnonymous: false,
    createdAt: loadTime,
    updatedAt: loadTime,
    createdByIsrl: userIsrlOf(2),
    questionInsightId: 28916,
    questionId: 16194,
  });

const image = point(6495, 2, 'TP with image', {
  1: [file(MEDIA_TYPE_ENUM.IMAGE, IMAGE_A, picturePath('ecg', 'thumbnail'))],
});
const pdf = point(6498, 2, 'TP with PDF', { 1: [file(MEDIA_TYPE_ENUM.PDF, PDF_URL)] });
/**
 * Stands at position 1, the other two at 2, although the mixed story passes it last.
 */
const video = point(6496, 1, 'TP with video', {
  2: [file(MEDIA_TYPE_ENUM.VIDEO, VIDEO_URL, VIDEO_STILL_PATH)],
});

/**
 * Rest parameters let a single point and several go through the same path, always arriving as an
 * array.
 */
const list =
  (...points: Rationale[]) =>
  () => (
    <Fill>
      <TeachingPoints teachingPoints={points} />
    </Fill>
  );

export const teachingPoints: StoryGroup = {
  kind: 'TeachingPoints',
  decorators: [CenterView],
  stories: {
    'with image': list(image),
    'with PDF': list(pdf),
    'with video': list(video),
    'with multimedia': list(image, pdf, video),
  },
};

/**
 * Keyed by number like the entities of the points above, and handed directly to the media
 * component without a rationale around it.
 */
const onePicture = { 1: [file(MEDIA_TYPE_ENUM.IMAGE, IMAGE_B)] };

export const teachingPointsMedia: StoryGroup = {
  kind: 'TeachingPointsMedia',
  decorators: [CenterView],
  stories: {
    'with image': () => (
      <View>
        <TeachingPointsMedia entity={onePicture} imageSize={THUMBNAIL_SIZE} mediaWrapperIndex={0} />
      </View>
    ),
  },
};
