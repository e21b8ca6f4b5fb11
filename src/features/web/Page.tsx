import { WebView } from 'react-native-webview';

export const Page = ({ url }: { url: string; title?: string }) => (
  <WebView source={{ uri: url }} originWhitelist={['https://*', 'http://*']} />
);
