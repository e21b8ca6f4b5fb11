/*
 * Tells the user that access to the contacts is off and links to the settings where it can be
 * changed. MemberEditor puts it under the contacts heading in place of the contact rows.
 */
import { View } from 'react-native';
import { openSettings } from '@/base/platform';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/**
 * Holds no state and asks for no permission itself, so whoever renders it decides when it applies.
 * The link calls openSettings without arguments, keeping the press event from being passed along.
 */
export const ContactsRefused = () => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.refused}>
      <Text type={TextClass.p4} isBold>
        {t('contacts_disabled_title')}
      </Text>
      <Text type={TextClass.p4}>{t('contacts_disabled_subtitle')}</Text>
      <Tickable role="link" onPress={() => openSettings()}>
        <Text type={TextClass.p4} isBold style={styles.link}>
          {t('go_to_settings')}
        </Text>
      </Tickable>
    </View>
  );
};

const getStyles = ({ colors }: Theme) =>
  ({
    refused: {
      alignItems: 'flex-start',
      gap: spacingScale[2],
      marginHorizontal: spacingScale[5],
      padding: spacingScale.small,
      borderRadius: BORDER_RADIUS_MEDIUM,
      backgroundColor: colors.inputBackground,
    },
    link: { color: colors.blue },
  }) as const;
