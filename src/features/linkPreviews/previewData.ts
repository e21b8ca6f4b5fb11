export interface PreviewDataImage {
  url: string;
  /** In pixels. */
  width?: number;
  height?: number;
}

/** What is known of a linked page. */
export interface PreviewData {
  /** After all redirects. */
  link?: string;
  title?: string;
  description?: string;
  image?: PreviewDataImage;
  video?: { videoId: string };
  /** In ms; a record without it is fetched again at every lookup. */
  retrievedAt?: number;
}

export const hasRenderableData = (data?: PreviewData | null): data is PreviewData =>
  Boolean(data && (data.title || data.description || data.image?.url || data.video));
