import { rootUrl } from '@/base/settings';
import { WebPage } from '@/ui/widgets/WebPage';
import { type EmbeddedPlayerProps, playerAddress } from './playerAddress';

/** The site plays only for those who say where its player is embedded. */
export const EmbeddedPlayer = ({ videoId, height }: EmbeddedPlayerProps) => (
  <WebPage
    source={{ uri: playerAddress(videoId), headers: { Referer: rootUrl } }}
    allowsFullscreenVideo
    allowsInlineMediaPlayback
    scrollEnabled={false}
    containerStyle={{ flex: 0, height }}
  />
);
