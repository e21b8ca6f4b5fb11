/*
 * Shows a document in the native PDF renderer, from the address that useLocalDocument gives, and
 * leaves the page empty until there is one. A gesture around the renderer passes taps on as
 * onPress.
 */
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import PdfRendererView from 'react-native-pdf-renderer';
import type { ContentProps } from './contentProps';
import { useLocalDocument } from './useLocalDocument';

export const DocumentView = (props: ContentProps) => {
  const uri = useLocalDocument(props);
  // The handler calls a plain React callback, so it has to run on the JS thread.
  const tap = Gesture.Tap()
    .runOnJS(true)
    .onStart(() => props.onPress?.());
  return (
    <GestureHandlerRootView>
      <GestureDetector gesture={tap}>
        <View collapsable={false} style={StyleSheet.absoluteFill}>
          {uri && <PdfRendererView source={uri} onError={props.onError} style={styles.pages} />}
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
};

const styles = StyleSheet.create({ pages: { backgroundColor: 'transparent' } });
