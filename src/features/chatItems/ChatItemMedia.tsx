/*
 * Shows an item's media as a strip of small pictures that scrolls sideways. A press on one hands
 * the caller the whole list of originals and the place of the pressed one, so that a viewer can
 * page through them all.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { MediaItemView } from '@/features/media/MediaItemView';
import type { ChatItem } from '@/models/chatItem';
import type { OnMediaPress } from './chatItemProps';

interface Props {
  item: ChatItem;
  isCreatedByCurrentUser: boolean;
  /**
   * Without it the pictures get no press handler, though a long press still works.
   */
  onMediaItemPress?: OnMediaPress;
  onLongPress?(): void;
}

export const ChatItemMedia = ({ item, isCreatedByCurrentUser, onMediaItemPress, onLongPress }: Props) => {
  const { mediaItems } = item;
  if (!mediaItems?.length) return null;
  // One entry for each picture, even where the original is missing. Filtering those out would
  // shift the places: with the second of three missing, index 2 must still point at the third.
  const originals = mediaItems.map(({ original }) => original ?? '');
  return (
    <ScrollView
      horizontal
      alwaysBounceHorizontal={false}
      keyboardShouldPersistTaps="always"
      style={styles.strip}
      contentContainerStyle={styles.tiles}
    >
      {mediaItems.map((media, index) => (
        <MediaItemView
          // biome-ignore lint/suspicious/noArrayIndexKey: one file may be attached twice
          key={`${index}-${media.id}`}
          mediaItem={media}
          imageStyle={styles.picture}
          onPress={
            onMediaItemPress && (() => onMediaItemPress(originals, index, item, isCreatedByCurrentUser))
          }
          onLongPress={onLongPress}
        />
      ))}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  strip: { flexGrow: 0, marginTop: spacingScale[0] },
  tiles: { gap: spacingScale.tiny },
  picture: { width: 90, height: 90 },
});
