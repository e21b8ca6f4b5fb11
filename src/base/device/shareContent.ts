/** What a share sheet is handed: a message, or a link alone. */
export type ShareContent = { title?: string } & (
  | { message: string; url?: undefined }
  | { url: string; message?: undefined }
);
