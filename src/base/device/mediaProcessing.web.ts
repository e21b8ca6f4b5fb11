/** A browser sends files as they are. */
export const processImage = async (uri: string): Promise<string> => uri;
export const processVideo = async (uri: string): Promise<string> => uri;
export const resizeImage = async (uri: string): Promise<string> => uri;
