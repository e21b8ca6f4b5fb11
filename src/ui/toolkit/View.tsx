import { useContext } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import TextAncestorContext from 'react-native-web/dist/exports/Text/TextAncestorContext';
import { type ElementProps, useElement } from './element';

/** Takes the place of the browser toolkit's view, also in libraries, and looks and works the same. */
const View = (props: ElementProps) => {
  'use no memo';
  const isInText = useContext(TextAncestorContext);
  const { passed, draw, attach } = useElement(props);
  passed.style = [styles.view$raw, isInText && styles.inline, props.style];
  return attach(draw('div'));
};
View.displayName = 'View';

const styles = StyleSheet.create({
  view$raw: {
    alignContent: 'flex-start',
    alignItems: 'stretch',
    backgroundColor: 'transparent',
    border: '0 solid black',
    boxSizing: 'border-box',
    display: 'flex',
    flexBasis: 'auto',
    flexDirection: 'column',
    flexShrink: 0,
    listStyle: 'none',
    margin: 0,
    minHeight: 0,
    minWidth: 0,
    padding: 0,
    position: 'relative',
    textDecoration: 'none',
    zIndex: 0,
  },
  inline: { display: 'inline-flex' },
});

// biome-ignore lint/style/noDefaultExport: as the toolkit's own
export default View;
