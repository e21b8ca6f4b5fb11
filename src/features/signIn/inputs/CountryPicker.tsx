/*
 * Shows a searchable list of countries in a window layer of its own. The query filters the list,
 * and an index into the filtered list marks the active row. Arrow keys move that row while the
 * focus stays in the search field, and submitting the field selects it; pressing a row selects
 * that one directly. The index means something only together with the current results, so each
 * change of the query resets it.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { columnStyle } from '@/ui/card/column';
import { WindowLayer } from '@/ui/dialog/WindowLayer';
import { LayerLevel } from '@/ui/hooks/layers';
import { useInsets } from '@/ui/hooks/useInsets';
import { useModal } from '@/ui/hooks/useModal';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { TextEntryInput, type TextEntryInputHandle } from '@/ui/input/TextEntryInput';
import { AutoCapitalize, NativeKeyEvent, ReturnKeyType } from '@/ui/input/TextInput';
import { noOutline } from '@/ui/motion/webStyles';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { TestId } from '@/ui/testId';
import { BASIC_FONT } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { searchCountries } from './countrySearch';
import { Flag } from './Flag';
import { type Country, getCountryList } from './phoneNumbers';
import type { Region } from './regions';

/**
 * The list computes offsets from this without measuring, row 10 at 480 for example, so the style
 * of a row must have exactly this height.
 */
const ROW_HEIGHT = 48;

interface Props {
  /**
   * Marks the current country for assistive technology and gives the first active row. The
   * highlight moves on from there by itself.
   */
  region: Region;
  /**
   * Selecting does not call onClose, so the owner has to take the list away in both cases.
   */
  onSelect(country: Country): void;
  onClose(): void;
}

const CountryList = ({ region, onSelect, onClose }: Props) => {
  const styles = useStyles(getStyles);
  const { top, bottom } = useInsets();
  const [query, setQuery] = useState('');
  const countries = useMemo(() => searchCountries(getCountryList(), query), [query]);
  // Found once, when the list opens. If the region is not listed this is -1: no row is
  // highlighted, submitting does nothing, and the down arrow leads to row 0.
  const [active, setActive] = useState(() => countries.findIndex((country) => country.region === region));
  const list = useRef<FlatList<Country>>(null);
  const field = useRef<TextEntryInputHandle>(null);
  // Escape, the close icon and the layer's own close request all end in the same onClose.
  const modal = useModal({ level: LayerLevel.WINDOW, onEscape: onClose });
  // Not by `autoFocus`: the layer must see where the focus was before, to give it back.
  useEffect(() => field.current?.focus(), []);

  const moveTo = (index: number) => {
    // Stops at both ends instead of wrapping round, and does nothing when the search has no
    // results.
    if (!countries[index]) return;
    setActive(index);
    // Can reach rows that are not rendered yet because getItemLayout gives their offsets; 0.5 asks
    // for the row in the middle of the view.
    list.current?.scrollToIndex({ index, viewPosition: 0.5, animated: false });
  };

  return (
    <View
      {...modal}
      aria-label={t('login_select_country')}
      style={[styles.screen, { paddingTop: top }, noOutline]}
    >
      <View style={styles.head}>
        <TextEntryInput
          aria-label={t('login_select_country')}
          textInputRef={field}
          autoCapitalize={AutoCapitalize.NONE}
          autoComplete="off"
          autoFocus={false}
          placeholder={t('login_select_country')}
          returnKeyType={ReturnKeyType.DONE}
          value={query}
          onChangeText={(text) => {
            setQuery(text);
            // The old index would point to some other country in the new results, so the first
            // match becomes active. Without a match, submitting selects nothing.
            setActive(0);
            list.current?.scrollToOffset({ offset: 0, animated: false });
          }}
          onKeyPress={(event) => {
            const { key } = event.nativeEvent;
            const step = key === NativeKeyEvent.ARROW_DOWN ? 1 : key === NativeKeyEvent.ARROW_UP ? -1 : 0;
            // Other keys go on to the field as usual.
            if (!step) return;
            // In a browser the up and down arrows would otherwise move the caret to the start or
            // end of the query.
            event.preventDefault();
            moveTo(active + step);
          }}
          onSubmitEditing={() => countries[active] && onSelect(countries[active])}
          submitBehavior="submit"
          style={styles.search}
        />
        <Icon type={IconType.CLOSE} size={SIZES.BIG} iconSize={18} onPress={onClose} testID={TestId.CLOSE} />
      </View>
      <FlatList
        ref={list}
        data={countries}
        extraData={active}
        keyExtractor={(country) => country.region}
        keyboardShouldPersistTaps="always"
        getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
        initialNumToRender={20}
        initialScrollIndex={Math.max(0, active - 4)}
        contentContainerStyle={[columnStyle, { paddingBottom: bottom }]}
        renderItem={({ item, index }) => (
          <CvnPressableHighlight
            aria-current={item.region === region || undefined}
            onPress={() => onSelect(item)}
            style={[styles.row, index === active && styles.active]}
            testID={`${TestId.LIST_ITEM}-${item.region}`}
          >
            <Flag region={item.region} size={24} />
            <Text type={TextClass.p3} numberOfLines={1} style={styles.name}>
              {item.name}
            </Text>
            <Text type={TextClass.p3}>{`+${item.callingCode}`}</Text>
          </CvnPressableHighlight>
        )}
      />
    </View>
  );
};

/** A full-screen list of all countries. */
export const CountryPicker = (props: Props) => (
  <WindowLayer onRequestClose={props.onClose}>
    <CountryList {...props} />
  </WindowLayer>
);

/**
 * These are plain objects, so "as const" is needed to keep values such as 'row' from widening to
 * string, which the style types refuse.
 */
const getStyles = ({ colors }: Theme) => ({
  screen: { flex: 1, backgroundColor: colors.primaryBackground },
  head: {
    ...columnStyle,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[2],
    paddingLeft: spacingScale.standard,
    paddingRight: spacingScale[2],
    paddingVertical: spacingScale[2],
  },
  search: { flex: 1 },
  row: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[3],
    height: ROW_HEIGHT,
    paddingHorizontal: spacingScale.standard,
  },
  active: { backgroundColor: colors.primaryBackgroundHighlighted },
  name: { flex: 1, fontFamily: BASIC_FONT },
});
