/** The video site's player that sets no cookies before it plays. */
export const playerAddress = (videoId: string) =>
  `https://www.youtube-nocookie.com/embed/${encodeURIComponent(videoId)}?playsinline=1`;

export interface EmbeddedPlayerProps {
  videoId: string;
  height: number;
}
