import { HeaderHeightContext } from '@react-navigation/elements';
import { type ReactNode, Suspense, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useComponentSize, useWindowHeight } from '@/ui/hooks/sizes';
import { ActionLog } from './ActionLog';
import { clearActionLog } from './actionLog';
import { StoryBoundary } from './StoryBoundary';
import type { ChosenStory } from './story';

const Drawing = ({ draw }: { draw?: () => ReactNode }) => draw?.();

/** One story with its decorators, as wide as a phone, and the log of what it calls. */
export const StoryPreview = ({ group, name }: ChosenStory) => {
  useEffect(() => clearActionLog, []);
  const [{ height }, onLayout] = useComponentSize();
  const windowHeight = useWindowHeight();
  const drawn = (group.decorators ?? []).reduce<ReactNode>(
    // biome-ignore lint/correctness/useJsxKeyInIterable: one around the other, not side by side
    (inner, Decorator) => <Decorator>{inner}</Decorator>,
    <Drawing draw={group.stories[name]} />,
  );
  return (
    <View style={styles.phone}>
      <View role="region" aria-label="Preview" onLayout={onLayout} style={styles.story}>
        {/* Cards take as much of the window as its header leaves them. */}
        <HeaderHeightContext.Provider value={height && windowHeight - height}>
          <StoryBoundary>
            <Suspense fallback={null}>{drawn}</Suspense>
          </StoryBoundary>
        </HeaderHeightContext.Provider>
      </View>
      <ActionLog />
    </View>
  );
};

const styles = StyleSheet.create({
  phone: { flex: 1, width: '100%', maxWidth: 390, alignSelf: 'center' },
  story: { flex: 1, overflow: 'hidden' },
});
