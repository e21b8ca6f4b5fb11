/*
 * Draws a checkbox beside a sentence that contains two links to policy pages. The box and the
 * plain part of the sentence call the same `onToggle`, while the links open their page in a web
 * view. Whether the box is ticked is up to the parent; nothing is stored here. The box's
 * accessible label repeats the sentence, joined without separators, so the translated parts must
 * bring their own spaces.
 */
import type { KeyboardEvent } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { PRIVACY_URL, TERMS_URL } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { InlineLink } from './InlineLink';

/**
 * `satisfies` checks the string keys but keeps the exact property names, from which `PageLink`
 * takes its allowed `page` values.
 */
const pages = {
  terms: { url: TERMS_URL, name: 'sign_up_terms_of_service', title: 'side_menu_terms_service' },
  privacy: { url: PRIVACY_URL, name: 'sign_up_privacy_policy', title: 'side_menu_privacy_policy' },
} satisfies Record<string, { url: string; name: StringKey; title: StringKey }>;

const PageLink = ({ page }: { page: keyof typeof pages }) => {
  const { url, name, title } = pages[page];
  return (
    <InlineLink
      href={url}
      type={TextClass.p4}
      style={styles.link}
      onPress={() => {
        // The keyboard belongs to the form behind, so it is put away before the page opens over
        // it.
        Keyboard.dismiss();
        MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.WEBVIEW_SCREEN_MODAL, { title: t(title), url });
      }}
    >
      {t(name)}
    </InlineLink>
  );
};

/** The space bar presses buttons by itself, but not what is only drawn as a checkbox. */
const pressedWithSpace = (onPress: () => void) =>
  Platform.OS === 'web' && {
    // Elsewhere than on the web the function gives `false`, which adds no props when spread. The
    // capture phase lets this run before key handlers further inside.
    onKeyDownCapture: (event: KeyboardEvent) => {
      // Other keys pass untouched, so Tab still moves the focus on.
      if (event.key !== ' ') return;
      // Without this the browser would also scroll the page on space.
      event.preventDefault();
      onPress();
    },
  };

interface Props {
  /**
   * Sets the icon, its color, `aria-checked` and the test id together, so they can't disagree.
   */
  isAccepted: boolean;
  onToggle(): void;
}

/** The box to tick, with the texts that it is about behind their links. */
export const PoliciesRow = ({ isAccepted, onToggle }: Props) => {
  const { blue, primaryIcon } = useTheme().colors;
  return (
    <View style={styles.row}>
      <CvnPressableOpacity
        role="checkbox"
        aria-checked={isAccepted}
        aria-label={[
          t('sign_up_i_agree'),
          t('sign_up_terms_of_service'),
          t('sign_up_and'),
          t('sign_up_privacy_policy'),
        ].join('')}
        testID={isAccepted ? TestId.CHECKED_TOS_BOX : TestId.UNCHECKED_TOS_BOX}
        hitSlop={LARGE_HIT_SLOP}
        onPress={onToggle}
        {...pressedWithSpace(onToggle)}
      >
        <Icon
          type={isAccepted ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
          color={isAccepted ? blue : primaryIcon}
          iconSize={ICON_SIZE.BIG}
        />
      </CvnPressableOpacity>
      <Text type={TextClass.p4} onPress={onToggle} style={styles.text}>
        {t('sign_up_i_agree')}
        <PageLink page="terms" />
        {t('sign_up_and')}
        <PageLink page="privacy" />.
      </Text>
    </View>
  );
};

/**
 * `flex: 1` gives the text the width that the box leaves, so a long translation wraps inside the
 * row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  text: { flex: 1 },
  link: { textDecorationLine: 'underline' },
});
