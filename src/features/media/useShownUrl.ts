/** The address from which a picture is drawn. */
export const useShownUrl = (url: string | null | undefined) => url;

/** For a picture that turned out to be none: whoever asks for it next gets it anew. */
export const forgetPicture = (_url: string | null | undefined) => {};
