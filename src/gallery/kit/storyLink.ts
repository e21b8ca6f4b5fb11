let follow: ((kind: string) => void) | undefined;

/** A callback for a story's component: it makes the gallery show the first story of a group. */
export const linkTo = (kind: string) => () => follow?.(kind);

/** Gives how to stop listening. */
export const onStoryLink = (listener: (kind: string) => void) => {
  follow = listener;
  return () => {
    follow = undefined;
  };
};
