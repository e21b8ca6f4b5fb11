/*
 * Shows the editor's page in a native web view and carries messages both ways. The login goes in
 * as a script before the content loads, the host's messages are injected as scripts, and the
 * page's replies come back through `onMessage`. Navigation and replies are both checked against
 * the editor's origin.
 */
import { useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { WebView } from 'react-native-webview';
import { CVN_CASE_CREATE_URL } from '@/base/settings';
import { parseUrl } from '@/base/urls';
import { WebPage } from '@/ui/widgets/WebPage';
import { EDITOR_ORIGIN, type EditorFrameProps } from './frame';
import { _getInjectableJsMessage, _getWebviewParams } from './scripts';

/**
 * The whole origin is compared: scheme, host and port. An address that can't be parsed counts as
 * foreign.
 */
const isEditor = (url: string) => parseUrl(url)?.origin === EDITOR_ORIGIN;

/** The editor's page, as high as its content: the host scrolls it. */
export const EditorFrame = ({
  ref,
  login,
  height,
  disabled,
  onLoad,
  onMessage,
  onOpenUrl,
}: EditorFrameProps) => {
  const view = useRef<WebView>(null);
  // The handle is made once, yet looks up the view at each call. While no view is mounted, both of
  // its methods do nothing.
  useImperativeHandle(
    ref,
    () => ({
      post: (data) => view.current?.injectJavaScript(_getInjectableJsMessage({ data })),
      reload: () => view.current?.reload(),
    }),
    [],
  );

  return (
    <View style={{ height, pointerEvents: disabled ? 'none' : 'auto' }}>
      <WebPage
        ref={view}
        source={{ uri: CVN_CASE_CREATE_URL }}
        // Addresses outside this list would be handed to the system, before the test below is asked.
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url }) => {
          // A foreign address goes to the host and is refused here, so the editor stays in place.
          if (!isEditor(url)) onOpenUrl(url);
          return isEditor(url);
        }}
        injectedJavaScriptBeforeContentLoaded={_getWebviewParams(login)}
        userAgent={login.userAgent}
        scrollEnabled={false}
        showsHorizontalScrollIndicator={false}
        automaticallyAdjustContentInsets={false}
        hideKeyboardAccessoryView
        keyboardDisplayRequiresUserAction={false}
        androidLayerType="hardware"
        style={{ backgroundColor: 'transparent' }}
        onLoad={onLoad}
        onMessage={({ nativeEvent }) => {
          // A message counts by the address it was sent from; one from a page of another origin is
          // dropped.
          if (isEditor(nativeEvent.url)) onMessage(nativeEvent.data);
        }}
      />
    </View>
  );
};
