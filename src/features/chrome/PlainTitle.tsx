/*
 * Draws a one-line heading with an optional superscript beside it and fits the row to the room it
 * has. The fitting works on the mounted view, through a ref, after each change of text or window
 * width.
 */
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { shrinkToFit } from './shrinkToFit';

interface Props {
  /**
   * Null or undefined draws an empty heading. With an empty string, the superscript also loses its
   * left margin.
   */
  title?: string | null;
  superscript?: string;
  color: string;
}

export const PlainTitle = ({ title, superscript, color }: Props) => {
  // Null until the view is mounted; layout effects run after that, so the fitting finds the row in
  // place.
  const holder = useRef<View>(null);
  const windowWidth = useWindowWidth();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text or window needs another size
  useLayoutEffect(() => shrinkToFit(holder.current), [title, superscript, windowWidth]);
  return (
    <View ref={holder} style={styles.plain}>
      <PlainText
        type={TextClass.p3}
        isBold
        numberOfLines={1}
        adjustsFontSizeToFit
        role="heading"
        aria-level={1}
        style={[styles.title, { color }]}
      >
        {title}
      </PlainText>
      {superscript?.trim() ? (
        <PlainText type={TextClass.p6} style={[{ color }, title !== '' && styles.gap]}>
          {superscript}
        </PlainText>
      ) : null}
    </View>
  );
};

/**
 * The row ends at its parent's width and the title alone is told to shrink, which keeps a
 * superscript visible.
 */
const styles = StyleSheet.create({
  plain: { flexDirection: 'row', maxWidth: '100%' },
  title: { flexShrink: 1 },
  gap: { marginLeft: 2 },
});
