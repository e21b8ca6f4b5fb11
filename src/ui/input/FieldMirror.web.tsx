import { type Ref, useMemo } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { type CvnMarkup, MessageXmlTag } from '@/models/markup/tags';
import { Run } from '@/ui/text/Run';
import { type Segment, segmentsOfMarkups } from '@/ui/text/segments';
import { getTextStyleForTag, ZERO_SPACE_WIDTH_CHAR } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';

// Bold letters are wider, and the caret would stand beside them. Thicker ones keep their width.
const thickLetters = { WebkitTextStroke: '0.6px currentColor' } as TextStyle;

const styleOf = ({ styleTags, element }: Segment, theme: Theme): TextStyle => {
  const tags = [...styleTags, ...(element ? [element.tag] : [])];
  const styles = tags.map((tag) =>
    tag === MessageXmlTag.B ? thickLetters : getTextStyleForTag({ tag, theme }),
  );
  const lines = styles.flatMap((style) => style?.textDecorationLine ?? []);
  return Object.assign({}, ...styles, lines.length > 0 && { textDecorationLine: lines.join(' ') });
};

interface Props {
  ref: Ref<HTMLElement>;
  text: string;
  markups?: CvnMarkup[];
  isMultiline?: boolean;
  style: StyleProp<TextStyle>;
}

/** The copy of a field's text that lies under it, letter below letter. */
export const FieldMirror = ({ ref, text, markups, isMultiline, style }: Props) => {
  const theme = useTheme();
  const segments = useMemo(() => markups && segmentsOfMarkups(text, markups), [text, markups]);
  return (
    <Text
      ref={ref as unknown as Ref<Text>}
      aria-hidden
      style={[style, copy, !isMultiline && oneLine, !markups && hidden]}
    >
      {segments
        ? segments.map((segment, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: runs have no identity beyond their place
            <Run key={index} style={styleOf(segment, theme)}>
              {segment.text}
            </Run>
          ))
        : text}
      {/* An empty last line counts too. */}
      {ZERO_SPACE_WIDTH_CHAR}
    </Text>
  );
};

const css = (style: Record<string, string | number>) => style as TextStyle;

const copy = css({ gridArea: '1 / 1', minWidth: 0, overflow: 'hidden', pointerEvents: 'none' });
const oneLine = css({ whiteSpace: 'pre' });
const hidden = css({ visibility: 'hidden' });
