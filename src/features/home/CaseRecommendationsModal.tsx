/*
 * Lets the user tick the specialties that recommendations come from, with a search field to narrow
 * the list. Ticks live in the filter hook and the search text lives here, so searching changes
 * which tags are listed and not which are ticked. There is no save button: the choice is saved
 * when the component unmounts, whichever way the dialog was left.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CASE_FILTER } from '@/base/analyticsEvents';
import { comparable } from '@/base/comparable';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { SEARCH_TEXT_INPUT_HEIGHT } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { boxedField } from '@/ui/input/boxedField';
import { TextInput } from '@/ui/input/TextInput';
import { Spinner } from '@/ui/progress/Spinner';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { SelectionAllOrNone, SelectionListTitle, TagsSelectionList } from './selectionList';
import { useSpecialtyFilter } from './useSpecialtyFilter';

/** From which specialties cases are recommended. Closing saves. */
export const CaseRecommendationsModal = () => {
  const navigation = useNavigation();
  const styles = useStyles(getStyles);
  const { blue } = useTheme().colors;
  const filter = useSpecialtyFilter();
  // Tags are matched by containment, with `comparable` applied to both the name and the query.
  const [query, setQuery] = useState('');
  // A ref changes at once, without waiting for a render, so a quick second press already sees it.
  const isClosed = useRef(false);

  // Only goes back, and saving follows from the unmount. Without the guard, two quick presses
  // could go back twice and take the screen beneath away as well.
  const close = () => {
    if (isClosed.current) return;
    isClosed.current = true;
    navigation.goBack();
  };
  // A browser's back button closes it, too.
  const leave = useEffectEvent(() => {
    // As an effect event, this sees the filter of the latest render. A plain closure in the effect
    // below would keep the first render's filter and save the ticks as they were on opening.
    filter.save();
    // Counts the specialties ticked at the moment of leaving, and is sent even if nothing was
    // changed.
    track(CASE_FILTER, ANALYTICS_ACTION_EVENTS.TRIGGERED, { tagCount: filter.count });
  });
  // With no dependencies, the cleanup waits for the unmount. If the effect depended on the filter,
  // its cleanup would save and track after each change.
  useEffect(() => () => leave(), []);

  return (
    <CvnOverlay aria-label={t('case_search_filters_title')} onEscape={close} overlayStyle={styles.box}>
      <View style={styles.row}>
        <Text type={TextClass.p2} isBold role="heading" style={styles.rest}>
          {t('case_search_filters_title')}
        </Text>
        <Icon type={IconType.CLOSE} color={blue} onPress={close} style={styles.close} />
      </View>
      <View style={[styles.row, styles.header]}>
        <SelectionListTitle title={t('specialties')} totalSelected={filter.count} />
        <SelectionAllOrNone onSelectAll={filter.tickAll} onSelectNone={filter.tickNone} />
      </View>
      <TextInput
        aria-label={t('case_search_filters_placeholder')}
        placeholder={t('case_search_filters_placeholder')}
        value={query}
        onChangeText={setQuery}
        autoCorrect={false}
        textStyle={styles.query}
        customStyle={[boxedField, styles.entry]}
        style={styles.field}
      />
      {filter.isLoading ? (
        <Spinner style={styles.rest} />
      ) : (
        <TagsSelectionList
          tags={filter.tags.filter(({ name }) => comparable(name).includes(comparable(query)))}
          isTagSelected={filter.isTicked}
          onTagPress={filter.toggle}
          style={styles.list}
        />
      )}
    </CvnOverlay>
  );
};

/**
 * `box` stretches over the height between its margins, and `list` takes what the other rows leave.
 * Its minimum height keeps it at twice the height of the search field when space is short.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    box: {
      flexGrow: 1,
      alignSelf: 'stretch',
      marginTop: spacingScale.large,
      marginBottom: spacingScale.large,
      gap: spacingScale[3],
    },
    row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    rest: { flex: 1 },
    list: { flex: 1, minHeight: 2 * SEARCH_TEXT_INPUT_HEIGHT },
    close: { margin: -8 },
    header: {
      flexWrap: 'wrap',
      paddingBottom: spacingScale[2],
      borderBottomWidth: 1,
      borderBottomColor: colors.line,
    },
    field: {
      justifyContent: 'center',
      height: SEARCH_TEXT_INPUT_HEIGHT,
      borderRadius: BORDER_RADIUS_DEFAULT,
      backgroundColor: colors.inputBackground,
    },
    entry: { height: SEARCH_TEXT_INPUT_HEIGHT, paddingVertical: 0 },
    query: { textAlign: 'center' },
  });
