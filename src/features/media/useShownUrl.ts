/** The address from which a picture is drawn. */
export const useShownUrl = (url: string | null | undefined) => url;
