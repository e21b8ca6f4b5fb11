const DEFAULT_QUALITY = 0.8;
const MAX_IMAGE_SIDE = 8192;

const draw = async (uri: string) => {
  const image = new Image();
  image.src = uri;
  await image.decode();
  return image;
};

/** Some formats are known to other devices only. */
export const canDraw = (uri: string): Promise<boolean> =>
  draw(uri).then(
    () => true,
    () => false,
  );

const encodeAnew = async (uri: string): Promise<Blob | null> => {
  // Turned as the camera noted it.
  const image = await draw(uri);
  const { naturalWidth: width, naturalHeight: height } = image;
  const scale = Math.min(1, MAX_IMAGE_SIDE / Math.max(width, height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const context = canvas.getContext('2d');
  if (!context) return null;
  // What is transparent would become black, like the writing on it.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', DEFAULT_QUALITY));
};

/** The address of the picture as a JPEG file; of the picture as it is, when it is too large for this browser to draw anew. */
export const processImage = async (uri: string): Promise<string> => {
  const picture = await encodeAnew(uri).catch(() => null);
  return picture ? `${URL.createObjectURL(picture)}#.jpg` : uri;
};

export const processVideo = async (uri: string): Promise<string> => uri;
