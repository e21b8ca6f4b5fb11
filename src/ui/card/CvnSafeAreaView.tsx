import { Platform, View } from 'react-native';
import { type Edge, SafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';
import { useInsets } from '@/ui/hooks/useInsets';

type Props = Omit<SafeAreaViewProps, 'edges'> & { edges?: readonly Edge[] };

const DEFAULT_EDGES: readonly Edge[] = ['top', 'right', 'left'];

const sides = {
  top: 'paddingTop',
  right: 'paddingRight',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
} as const;

const PaddedView = ({ edges = DEFAULT_EDGES, style, ...rest }: Props) => {
  const insets = useInsets();
  const padding = Object.fromEntries(edges.map((edge) => [sides[edge], insets[edge]]));
  return <View {...rest} style={[padding, style]} />;
};

/** Keeps its content clear of notches and rounded corners; the bottom is the content's own affair. */
export const CvnSafeAreaView = ({ edges = DEFAULT_EDGES, ...rest }: Props) =>
  Platform.OS === 'web' ? (
    <PaddedView edges={edges} {...rest} />
  ) : (
    // Unlike a plain view, it knows only the phone's own name for it.
    <SafeAreaView edges={edges} accessibilityViewIsModal={rest['aria-modal']} {...rest} />
  );
