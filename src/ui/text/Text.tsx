import { lazy, type ReactNode, Suspense, useMemo } from 'react';
import { Text as NativeText, Platform, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import { unescape as decodeReferences } from '@/base/text';
import type { CvnMarkup } from '@/models/markup/tags';
import type { Gradient } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';
import { BlockText } from './BlockText';
import { drawSegments, type Surroundings } from './drawSegments';
import { GradientText } from './GradientText';
import { segmentsOfMarkups, segmentsOfMessage } from './segments';
import { getDefaultBoldnessForIsBold, SUPERSCRIPT_SIZE_MOD, TextClass, textClassStyles } from './textClasses';

export interface Props extends TextProps {
  type?: TextClass;
  /** A `TEXT_BOLDNESS`; `isBold` says what it is when absent. */
  boldness?: number;
  isBold?: boolean;
  superscript?: boolean;
  /** True for the theme's own gradient. */
  useGradient?: boolean | Gradient;
  /** Draws tags in their style and addresses as links. */
  enableParsingData?: boolean;
  enableMarkdownParsing?: boolean;
  isDisabled?: boolean;
  /** Spans over `value`, in place of children. */
  markupMetadata?: CvnMarkup[];
  value?: string;
  useComponentForMetadataRender?: boolean;
}

/** Few texts are Markdown and its reader is large. Without a network a text is better shown as it was written. */
const Markdown = lazy(async () => {
  const { Markdown: Drawn } = await import('./Markdown').catch(() => ({ Markdown: DrawnAsWritten }));
  return { default: Drawn };
});

/** Whoever writes Markdown may write "<" as "&lt;". */
const readUnread = (markdown: string) => segmentsOfMessage(decodeReferences(markdown));

const DrawnAsWritten = ({ message, around }: { message: string; around: Surroundings }) =>
  drawSegments(readUnread(message), around);

const isPlainText = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';

/** The children as one text, where they are nothing but text. */
const textOf = (children: ReactNode): string | undefined => {
  if (isPlainText(children)) return String(children);
  return Array.isArray(children) && children.every(isPlainText) ? children.join('') : undefined;
};

export const Text = ({
  type = TextClass.p1,
  isBold = false,
  boldness = getDefaultBoldnessForIsBold(isBold),
  superscript = false,
  useGradient = false,
  enableMarkdownParsing = false,
  enableParsingData = false,
  isDisabled = false,
  markupMetadata,
  value = '',
  useComponentForMetadataRender = true,
  selectable = false,
  style,
  children,
  ...rest
}: Props) => {
  const theme = useTheme();
  const classStyle = textClassStyles(theme, type, boldness);
  const textStyle: StyleProp<TextStyle> = [
    classStyle,
    superscript && { fontSize: classStyle.fontSize * SUPERSCRIPT_SIZE_MOD },
    style,
  ];

  const segments = useMemo(() => {
    if (markupMetadata?.some(({ length }) => length > 0)) return segmentsOfMarkups(value, markupMetadata);
    const isParsed = (enableParsingData || enableMarkdownParsing) && !isDisabled;
    const message = isParsed ? textOf(children) : undefined;
    if (message === undefined) return undefined;
    return enableMarkdownParsing ? readUnread(message) : segmentsOfMessage(message);
  }, [markupMetadata, value, enableParsingData, enableMarkdownParsing, isDisabled, children]);

  if (useGradient) {
    return (
      <GradientText
        {...rest}
        colors={useGradient === true ? theme.colors.primaryGradient : useGradient}
        style={textStyle}
      >
        {children}
      </GradientText>
    );
  }
  const draw = () => {
    if (!segments) return children;
    const around = {
      theme,
      type,
      isBold,
      style: textStyle,
      useComponents: useComponentForMetadataRender,
    };
    const message = enableMarkdownParsing && !markupMetadata?.length ? textOf(children) : undefined;
    if (message === undefined) return drawSegments(segments, around);
    return (
      <Suspense fallback={<DrawnAsWritten message={message} around={around} />}>
        <Markdown message={message} around={around} />
      </Suspense>
    );
  };
  // The text input in which iOS selects words would take the presses of links, and leave out mentions and amounts.
  const isMoreThanText = segments?.some(({ link, element }) => link || element);
  const Block = Platform.OS === 'ios' && isMoreThanText ? NativeText : BlockText;
  return (
    <Block {...rest} selectable={selectable} style={textStyle}>
      {draw()}
    </Block>
  );
};
