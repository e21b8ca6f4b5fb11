import { type Ref, useState } from 'react';
import { WebView, type WebViewProps } from 'react-native-webview';

/** While the app is away the system may end what draws the page, and would leave an empty view: it is loaded anew. */
export const WebPage = (props: WebViewProps & { ref?: Ref<WebView> }) => {
  const [loads, setLoads] = useState(0);
  const loadAgain = () => setLoads((count) => count + 1);
  return (
    <WebView
      key={loads}
      {...props}
      onContentProcessDidTerminate={loadAgain}
      onRenderProcessGone={loadAgain}
    />
  );
};
