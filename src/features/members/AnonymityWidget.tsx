/*
 * Offers two options, public and private, as a radio group and reports the chosen one to the
 * parent. A press changes the state held here, and an effect passes that state on, so the parent
 * hears of the starting value in the same way as of a later choice.
 */
import { useEffect } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useSyncedState } from '@/ui/hooks/state';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

interface Props {
  defaultAnonymous?: boolean;
  /** At the start, and with each change. */
  onUpdate?(choice: { anonymous: boolean }): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The titles serve as React keys too, so they must differ from each other.
 */
const OPTIONS = [
  { hides: false, title: 'public_word', desc: 'tag_widget_public_desc', icon: IconType.ANONYMOUS_FALSE },
  { hides: true, title: 'private_word', desc: 'tag_widget_private_desc', icon: IconType.ANONYMOUS_TRUE },
] as const;

export const AnonymityWidget = ({ defaultAnonymous = false, onUpdate, style }: Props) => {
  const styles = useStyles(getStyles);
  const [anonymous, setAnonymous] = useSyncedState(defaultAnonymous);
  // Runs again when onUpdate is a new function, not just when the choice changes. AnonymityModal
  // passes a new one with each render; that settles because it stores the same boolean again,
  // which React ignores. A parent that stored the choice object itself would render without end.
  useEffect(() => {
    onUpdate?.({ anonymous });
  }, [anonymous, onUpdate]);

  return (
    <View role="radiogroup" aria-label={t('anonymity_modal_title')} style={[styles.options, style]}>
      {OPTIONS.map(({ hides, title, desc, icon }) => {
        // Compares two booleans, so exactly one option is on: with anonymous false, the first has
        // false === false and is ticked, the second is not.
        const isOn = hides === anonymous;
        return (
          <Tickable
            key={title}
            role="radio"
            isOn={isOn}
            onPress={() => setAnonymous(hides)}
            style={[styles.option, isOn && styles.chosen]}
          >
            <Icon type={isOn ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX} iconSize={ICON_SIZE.MEDIUM} />
            <View style={styles.texts}>
              <Text type={TextClass.p3} isBold>
                {t(title)}
              </Text>
              <Text type={TextClass.p4}>{t(desc)}</Text>
            </View>
            <Icon type={icon} iconSize={20} />
          </Tickable>
        );
      })}
    </View>
  );
};

const getStyles = ({ colors }: Theme) =>
  ({
    options: { gap: spacingScale[2] },
    option: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[3],
      padding: spacingScale[3],
      borderWidth: 1,
      borderRadius: BORDER_RADIUS_MEDIUM,
      borderColor: colors.inputBackground,
      backgroundColor: colors.inputBackground,
    },
    chosen: { borderColor: colors.blue },
    texts: { flex: 1 },
  }) as const;
