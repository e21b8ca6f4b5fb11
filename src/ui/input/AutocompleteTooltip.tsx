import { Platform, View, type ViewProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import type { Content } from '@/models/content';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip, type CvnTooltipProps } from '@/ui/tooltip/CvnTooltip';
import { TooltipAlignment } from '@/ui/tooltip/placement';

export interface AutocompleteTooltipProps extends CvnTooltipProps {
  autocompleteContents?: readonly Content[];
  onAutocompleteSelect?(args: { selectedContent: Content }): void;
  /** The suggestion that Return would take. */
  activeIndex?: number;
}

/** A press in a browser takes the focus from the field, which would end the entry before the press counts. */
const keepsFocus: ViewProps =
  Platform.OS === 'web' ? ({ onMouseDown: (event: Event) => event.preventDefault() } as ViewProps) : {};

/** Lists suggestions beside the field that it wraps; shown and hidden through its handle. */
export const AutocompleteTooltip = ({
  autocompleteContents = [],
  onAutocompleteSelect,
  activeIndex,
  ...rest
}: AutocompleteTooltipProps) => {
  const { colors } = useTheme();
  return (
    <CvnTooltip
      alignment={TooltipAlignment.START}
      showArrow={false}
      disableDefaultPressable
      dismissOnContentTap={false}
      {...rest}
      tooltipViewContentContainerStyle={[styles.box, rest.tooltipViewContentContainerStyle]}
      comp={
        <View style={styles.list} {...keepsFocus}>
          {autocompleteContents.map((content, index) => (
            <CvnPressableOpacity
              key={content.clientGeneratedUuid ?? index}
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
        </View>
      }
    />
  );
};

const styles = {
  // The rows reach to the edges, so that no press between them goes astray.
  box: { padding: 0 },
  list: { paddingVertical: spacingScale[2] },
  row: { paddingHorizontal: spacingScale[4], paddingVertical: spacingScale[2] },
};
