import { Image, type ImageStyle, type StyleProp } from 'react-native';

export interface PictureProps {
  source: { uri: string };
  resizeMode: 'cover' | 'contain';
  onError(): void;
  /** Gives its size. */
  style: StyleProp<ImageStyle>;
}

/** A picture that says nothing to a screen reader, and is light enough for every row of a long list. */
export const Picture = (props: PictureProps) => <Image {...props} />;
