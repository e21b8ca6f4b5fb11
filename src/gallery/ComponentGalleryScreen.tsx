import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { useLayer } from '@/ui/hooks/useLayer';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { galleryStoryIndex } from './galleryStoryIndex';
import { hardCases } from './hardCases';
import { StoryList } from './kit/StoryList';
import { StoryPreview } from './kit/StoryPreview';
import type { ChosenStory } from './kit/story';
import { onStoryLink } from './kit/storyLink';

/** From here on the list stays beside the preview. */
const WIDE = 800;

const firstStoryOf = (kind: string): ChosenStory | undefined => {
  const group = galleryStoryIndex.find((other) => other.kind === kind);
  return group && { group, name: Object.keys(group.stories)[0] ?? '' };
};

/** Shows the app's own components one at a time, with made-up data. */
export const ComponentGalleryScreen = () => {
  const { primaryBackground, divider } = useTheme().colors;
  const isWide = useWindowWidth() >= WIDE;
  const [chosen, setChosen] = useState<ChosenStory>();
  const close = () => setChosen(undefined);
  useLayer({ isActive: chosen !== undefined && !isWide, onEscape: close });
  useEffect(() => onStoryLink((kind) => setChosen(firstStoryOf(kind))), []);

  return (
    <View style={[styles.screen, { backgroundColor: primaryBackground }]}>
      <View
        style={[
          isWide ? [styles.aside, { borderRightColor: divider }] : styles.fill,
          // Kept behind the story, with its place and its search.
          !isWide && chosen && styles.hidden,
        ]}
      >
        <StoryList groups={galleryStoryIndex} hardCases={hardCases} chosen={chosen} onChoose={setChosen} />
      </View>
      {chosen && (
        <View style={styles.fill}>
          <View style={styles.title}>
            {!isWide && <Icon type={IconType.CHEVRON_LEFT} aria-label="All stories" onPress={close} />}
            <Text type={TextClass.p4} isBold role="heading" aria-level={2} style={styles.name}>
              {`${chosen.group.kind}: ${chosen.name}`}
            </Text>
          </View>
          <StoryPreview key={`${chosen.group.kind}: ${chosen.name}`} {...chosen} />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'row' },
  aside: { width: 300, borderRightWidth: 1 },
  fill: { flex: 1 },
  hidden: { display: 'none' },
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: spacingScale[2],
  },
  name: { flexShrink: 1 },
});
