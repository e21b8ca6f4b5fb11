/*
 * Shows an address in a web view that whitelists only web origins.
 */
import { WebPage } from '@/ui/widgets/WebPage';

export const Page = ({ url }: { url: string; title?: string }) => (
  <WebPage source={{ uri: url }} originWhitelist={['https://*', 'http://*']} />
);
