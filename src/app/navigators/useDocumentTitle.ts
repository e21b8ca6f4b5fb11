/** Only a browser has a title beside the app's own header. */
export const useDocumentTitle = () => undefined;
