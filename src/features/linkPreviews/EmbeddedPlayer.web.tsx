import { t } from '@/base/strings';
import { type EmbeddedPlayerProps, playerAddress } from './playerAddress';

export const EmbeddedPlayer = ({ videoId, height }: EmbeddedPlayerProps) => (
  <iframe
    src={playerAddress(videoId)}
    title={t('media_video')}
    loading="lazy"
    allow="fullscreen; picture-in-picture; encrypted-media"
    sandbox="allow-scripts allow-same-origin allow-presentation allow-popups"
    referrerPolicy="strict-origin"
    style={{ width: '100%', height, border: 0, borderRadius: 4, backgroundColor: 'black' }}
  />
);
