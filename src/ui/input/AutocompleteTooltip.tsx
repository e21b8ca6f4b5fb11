import { Platform, ScrollView, type View, type ViewProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { Content } from '@/models/content';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { keepFocus } from '@/ui/press/keepFocus';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip, type CvnTooltipProps } from '@/ui/tooltip/CvnTooltip';
import { TooltipAlignment } from '@/ui/tooltip/placement';

interface AutocompleteTooltipProps extends CvnTooltipProps {
  autocompleteContents?: readonly Content[];
  onAutocompleteSelect?(args: { selectedContent: Content }): void;
  /** The suggestion that Return would take. */
  activeIndex?: number;
  /** By which the field names the list to screen readers. */
  listId: string;
}

export const suggestionId = (listId: string, index: number) => `${listId}-${index}`;

const forBrowsers = { ...keepFocus, role: 'listbox', 'aria-label': t('suggestions') } as unknown as ViewProps;

/** Of what the keyboard leaves of the window: the list stands above or below its field, wherever there is more room. */
const PART_OF_WINDOW = 0.4;

/** Phones have no arrow keys, and their rows no such function. */
const keepInView = (row: View | null) =>
  (row as unknown as Partial<HTMLElement> | null)?.scrollIntoView?.({ block: 'nearest' });

/** Lists suggestions beside the field that it wraps; shown and hidden through its handle. */
export const AutocompleteTooltip = ({
  autocompleteContents = [],
  onAutocompleteSelect,
  activeIndex,
  listId,
  ...rest
}: AutocompleteTooltipProps) => {
  const { colors } = useTheme();
  const maxHeight = PART_OF_WINDOW * (useWindowHeight() - useKeyboardHeight());
  return (
    <CvnTooltip
      alignment={TooltipAlignment.START}
      showArrow={false}
      // In a browser a press elsewhere ends the field's focus, and with it the list: that press should also count.
      useOverlay={Platform.OS !== 'web'}
      disableDefaultPressable
      dismissOnContentTap={false}
      {...rest}
      tooltipViewContentContainerStyle={[
        styles.box,
        { borderColor: colors.line },
        rest.tooltipViewContentContainerStyle,
      ]}
      comp={
        <ScrollView
          id={listId}
          keyboardShouldPersistTaps="always"
          style={{ maxHeight }}
          contentContainerStyle={styles.list}
          {...(Platform.OS === 'web' && forBrowsers)}
        >
          {autocompleteContents.map((content, index) => (
            <CvnPressableOpacity
              key={content.clientGeneratedUuid ?? index}
              ref={index === activeIndex ? keepInView : undefined}
              id={suggestionId(listId, index)}
              role="option"
              aria-selected={index === activeIndex}
              // The arrow keys lead there, with the focus still in the field.
              tabIndex={-1}
              onPress={() => onAutocompleteSelect?.({ selectedContent: content })}
              style={[
                styles.row,
                index === activeIndex && { backgroundColor: colors.primaryBackgroundHighlighted },
              ]}
              testID={`${TestId.AUTOCOMPLETE_LIST_ITEM}-${index}`}
            >
              <Text type={TextClass.p4} boldness={TEXT_BOLDNESS.MEDIUM}>
                {content.text}
              </Text>
            </CvnPressableOpacity>
          ))}
        </ScrollView>
      }
    />
  );
};

const styles = {
  // The rows reach to the edges, so that no press between them goes astray.
  box: { padding: 0, borderWidth: 1 },
  list: { paddingVertical: spacingScale[2] },
  row: { paddingHorizontal: spacingScale[4], paddingVertical: spacingScale[2] },
};
