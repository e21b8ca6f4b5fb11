/*
 * Draws text as a single browser element, a div for text that stands by itself and a span for text
 * within other text. The props go through useElement, which gives back the attributes to fill in,
 * a function that draws and one that attaches touch and layout handling. Direction, click handler
 * and style have to be set on those attributes before the draw reads them.
 */
import { type MouseEvent, type ReactElement, type ReactNode, useContext } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import TextAncestorContext from 'react-native-web/dist/exports/Text/TextAncestorContext';
import { LocaleProvider } from 'react-native-web/dist/modules/useLocale';
import { type ElementProps, useElement } from './element';

/**
 * Nested arrays count too: ['a', 1] is words, while ['a', null] or an element is not.
 */
const isWords = (children: ReactNode): boolean =>
  typeof children === 'string' ||
  typeof children === 'number' ||
  (Array.isArray(children) && children.every(isWords));

/** Contexts are for elements inside the text. */
const withoutLocale = (element: ReactElement<{ children: ReactElement }>) =>
  element.type === LocaleProvider ? element.props.children : element;

/** Takes the place of the browser toolkit's text, also in libraries, and looks and works the same. */
const Text = (props: ElementProps) => {
  'use no memo';
  const { numberOfLines, onClick, onPress, selectable, children } = props;
  const isInText = useContext(TextAncestorContext);
  const { passed, draw, attach } = useElement(props);
  // By default the browser finds out how a text is to be read.
  if (!isInText) passed.dir ??= 'auto';
  if (onClick || onPress) {
    passed.onClick = (event: MouseEvent) => {
      // onClick wins over onPress and lets the event go on; a press stops it here, so that a
      // pressable around the text isn't pressed as well.
      if (onClick) return onClick(event);
      event.stopPropagation();
      onPress(event);
    };
  }
  // Later entries win: the caller's style overrides the base and the line limits, but not the
  // selection and pointer styles after it.
  passed.style = [
    numberOfLines > 1 && { WebkitLineClamp: numberOfLines },
    isInText ? styles.textHasAncestor$raw : styles.text$raw,
    numberOfLines === 1 && styles.textOneLine,
    numberOfLines > 1 && styles.textMultiLine,
    props.style,
    selectable === true && styles.selectable,
    selectable === false && styles.notSelectable,
    onPress && styles.pressable,
  ];
  const element = draw(isInText ? 'span' : 'div');
  if (isInText) return attach(element);
  // Mere words read no context, so they are spared both providers; text within text already has
  // the outer one above it.
  if (isWords(children)) return attach(withoutLocale(element));
  return <TextAncestorContext value>{attach(element)}</TextAncestorContext>;
};
Text.displayName = 'Text';

const textStyle = {
  backgroundColor: 'transparent',
  border: '0 solid black',
  boxSizing: 'border-box',
  color: 'black',
  display: 'inline',
  font: '14px System',
  listStyle: 'none',
  margin: 0,
  padding: 0,
  position: 'relative',
  textAlign: 'start',
  textDecoration: 'none',
  whiteSpace: 'pre-wrap',
  wordWrap: 'break-word',
};

const styles = StyleSheet.create({
  text$raw: textStyle,
  textHasAncestor$raw: {
    ...textStyle,
    color: 'inherit',
    font: 'inherit',
    textAlign: 'inherit',
    whiteSpace: 'inherit',
  },
  textOneLine: {
    maxWidth: '100%',
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
    wordWrap: 'normal',
  },
  textMultiLine: {
    display: '-webkit-box',
    maxWidth: '100%',
    overflow: 'clip',
    textOverflow: 'ellipsis',
    WebkitBoxOrient: 'vertical',
  },
  notSelectable: { userSelect: 'none' },
  selectable: { userSelect: 'text' },
  pressable: { cursor: 'pointer' },
});

// biome-ignore lint/style/noDefaultExport: as the toolkit's own
export default Text;
