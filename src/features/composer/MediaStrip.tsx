/*
 * Lays the attached files out in a horizontal strip, sorted by the shared media comparator, and
 * scrolls to the end when the width of the content changes. Removing a file dispatches an action
 * with the file's key and the owner, and the strip follows from the new `mediaMap`.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { type ForChat, type MediaMap, removeMediaItem } from '@/domain/media/actions';
import { MEDIA_SORT_COMPARATOR } from '@/models/media';
import { keepFocus } from '@/ui/press/keepFocus';
import { ChatInputMediaItem } from './ChatInputMediaItem';

interface Props {
  mediaMap: MediaMap;
  owner: ForChat;
  size?: number;
}

/** The attached files, the newest in view. */
export const MediaStrip = ({ mediaMap, owner, size }: Props) => {
  const dispatch = useDispatch();
  const scroll = useRef<ScrollView>(null);
  // Sorting works on the fresh array from Object.entries, so `mediaMap` itself is not reordered.
  // The key stays beside its file because removal needs it.
  const files = Object.entries(mediaMap).sort(([, a], [, b]) => MEDIA_SORT_COMPARATOR(a, b));
  // This return has to stay below the hooks, which must run in the same order when there are no
  // files.
  if (files.length === 0) return null;
  return (
    <ScrollView
      {...keepFocus}
      ref={scroll}
      horizontal
      keyboardShouldPersistTaps="always"
      onContentSizeChange={() => scroll.current?.scrollToEnd({ animated: false })}
      style={styles.strip}
      contentContainerStyle={styles.files}
    >
      {files.map(([key, media]) => (
        // By its key: the files of an edited item no longer know their local address.
        <ChatInputMediaItem
          key={key}
          media={media}
          size={size}
          onRemovePress={() => dispatch(removeMediaItem(key, owner))}
        />
      ))}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  files: { gap: spacingScale[1], paddingBottom: spacingScale[2] },
});
