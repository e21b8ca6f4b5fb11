import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { LinkPreview } from '@/features/linkPreviews/LinkPreview';
import { findLinks } from '@/features/linkPreviews/links';
import type { ChatItem } from '@/models/chatItem';

/** One card for each link in a text of the item. */
export const LinkPreviews = ({ item, text }: { item: ChatItem; text?: string | null }) =>
  findLinks(text).map((link) => (
    <LinkPreview
      key={link}
      linkText={link}
      cachedWidthKey={`${item.contentType}-${item.depth}`}
      style={styles.card}
    />
  ));

const styles = StyleSheet.create({
  // In a wide window a picture would otherwise fill the chat.
  card: { maxWidth: 420, marginTop: spacingScale.tiny },
});
