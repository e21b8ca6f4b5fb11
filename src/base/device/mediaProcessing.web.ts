/** Some formats are known to other devices only. */
export const canDraw = async (uri: string): Promise<boolean> => {
  const image = new Image();
  image.src = uri;
  return image.decode().then(
    () => true,
    () => false,
  );
};

/** A browser sends files as they are. */
export const processImage = async (uri: string): Promise<string> => uri;
export const processVideo = async (uri: string): Promise<string> => uri;
export const resizeImage = async (uri: string): Promise<string> => uri;
