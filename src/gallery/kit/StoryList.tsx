/*
 * Draws a searchable list of stories under the headings of their groups. The search text and the
 * tick for the hard cases are local state, and on each render they decide what findStories gets to
 * filter. The choice belongs to the parent: a press reports a group and a name, and the row is
 * highlighted once that pair comes back as chosen.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { TextInput } from '@/ui/input/TextInput';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { TickRow } from '@/ui/widgets/TickRow';
import type { ChosenStory, StoryGroup } from './story';

interface Props {
  groups: readonly StoryGroup[];
  /** Follow the others, once they are asked for. */
  hardCases: readonly StoryGroup[];
  /**
   * While undefined, no row is marked.
   */
  chosen?: ChosenStory;
  onChoose(story: ChosenStory): void;
}

/**
 * Matches kind and name as one text, ignoring case and outer spaces. In a group "Button" with the
 * stories "Small" and "Large", "button" keeps both and "button l" only the second. An empty search
 * keeps every story. Groups left without a name are dropped, so no heading stands alone.
 */
const findStories = (groups: readonly StoryGroup[], search: string) => {
  const wanted = search.trim().toLowerCase();
  return groups
    .map((group) => ({
      group,
      names: Object.keys(group.stories).filter((name) =>
        `${group.kind} ${name}`.toLowerCase().includes(wanted),
      ),
    }))
    .filter(({ names }) => names.length > 0);
};

/**
 * The kind of a group is its key in the list, so it must be unique, also between the ordinary
 * groups and the hard cases.
 */
export const StoryList = ({ groups, hardCases, chosen, onChoose }: Props) => {
  const { inputBackground, primaryBackgroundHighlighted } = useTheme().colors;
  const [search, setSearch] = useState('');
  // While this is off, a search does not find the hard cases either.
  const [showsHardCases, setShowsHardCases] = useState(false);
  return (
    <View role="navigation" aria-label="Stories" style={styles.list}>
      <TextInput
        role="searchbox"
        aria-label={t('search')}
        placeholder={t('search')}
        value={search}
        onChangeText={setSearch}
        customStyle={[styles.search, { backgroundColor: inputBackground }]}
      />
      <TickRow
        isOn={showsHardCases}
        title="Also list the hard cases"
        titleType={TextClass.p4}
        onPress={() => setShowsHardCases(!showsHardCases)}
        style={styles.kind}
      />
      <ScrollView keyboardShouldPersistTaps="handled">
        {findStories(showsHardCases ? [...groups, ...hardCases] : groups, search).map(({ group, names }) => (
          <View key={group.kind} style={styles.group}>
            <Text type={TextClass.p4} isBold role="heading" aria-level={2} style={styles.kind}>
              {group.kind}
            </Text>
            {names.map((name) => {
              // Groups are compared by identity, because two of them may have stories of the same
              // name. That works since findStories passes the group on as it is; a copy would not
              // match.
              const isChosen = group === chosen?.group && name === chosen.name;
              return (
                <CvnPressableHighlight
                  key={name}
                  aria-current={isChosen || undefined}
                  onPress={() => onChoose({ group, name })}
                  style={[styles.story, isChosen && { backgroundColor: primaryBackgroundHighlighted }]}
                >
                  <Text type={TextClass.p3}>{name}</Text>
                </CvnPressableHighlight>
              );
            })}
          </View>
        ))}
      </ScrollView>
    </View>
  );
};

/**
 * The tick row shares its padding with the headings, and the minimum height keeps rows with short
 * names easy to press.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  search: {
    margin: spacingScale[3],
    paddingHorizontal: spacingScale[3],
    paddingVertical: spacingScale[2],
    borderRadius: BORDER_RADIUS_DEFAULT,
  },
  group: { paddingBottom: spacingScale[3] },
  kind: { paddingHorizontal: spacingScale[3], paddingVertical: spacingScale[1] },
  story: { minHeight: 44, justifyContent: 'center', paddingHorizontal: spacingScale.standard },
});
