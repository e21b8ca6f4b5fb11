/*
 * Shows a tick box beside a sentence with links to the terms and the privacy policy. The caller
 * holds the tick: the box and the sentence both call onToggle, while a link hands its page and
 * address to openPage, which by default opens them in a modal of the app.
 */
import { StyleSheet, View } from 'react-native';
import { PRIVACY_URL, TERMS_URL } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { Tickable } from '@/ui/press/Tickable';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { InlineLink } from './InlineLink';

/**
 * The name is the wording within the sentence, the title heads the page that opens. With satisfies
 * the string keys are checked, yet Page stays limited to terms and privacy.
 */
const pages = {
  terms: { url: TERMS_URL, name: 'sign_up_terms_of_service', title: 'side_menu_terms_service' },
  privacy: { url: PRIVACY_URL, name: 'sign_up_privacy_policy', title: 'side_menu_privacy_policy' },
} satisfies Record<string, { url: string; name: StringKey; title: StringKey }>;

type Page = keyof typeof pages;
type OpenPage = (page: Page, url: string) => void;

const openInApp: OpenPage = (page, url) => {
  const title = t(pages[page].title);
  void MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.WEBVIEW_SCREEN_MODAL, { title, url });
};

const PageLink = ({ page, openPage }: { page: Page; openPage: OpenPage }) => {
  const { url, name } = pages[page];
  return (
    <InlineLink
      href={url}
      type={TextClass.p4}
      style={styles.link}
      onPress={() => {
        // The keyboard may still be up from a field on the same card, so it goes before the page
        // comes.
        Keyboard.dismiss();
        openPage(page, url);
      }}
    >
      {t(name)}
    </InlineLink>
  );
};

interface Props {
  isAccepted: boolean;
  onToggle(): void;
  /**
   * Replaces openInApp for a caller that shows the texts in another way.
   */
  openPage?: OpenPage;
}

/** The box to tick, with the texts that it is about behind their links. */
export const PoliciesRow = ({ isAccepted, onToggle, openPage = openInApp }: Props) => {
  // The label joins the sentence's strings with nothing between them, and the JSX adds no blanks
  // either, so the strings must bring their own. The sentence has the role none, which leaves the
  // labelled box as the control that is announced.
  const { blue, primaryIcon } = useTheme().colors;
  return (
    <View style={styles.row}>
      <Tickable
        isOn={isAccepted}
        aria-label={[
          t('sign_up_i_agree'),
          t('sign_up_terms_of_service'),
          t('sign_up_and'),
          t('sign_up_privacy_policy'),
        ].join('')}
        testID={isAccepted ? TestId.CHECKED_TOS_BOX : TestId.UNCHECKED_TOS_BOX}
        hitSlop={LARGE_HIT_SLOP}
        onPress={onToggle}
      >
        <Icon
          type={isAccepted ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
          color={isAccepted ? blue : primaryIcon}
          iconSize={ICON_SIZE.BIG}
        />
      </Tickable>
      <Text type={TextClass.p4} role="none" onPress={onToggle} style={styles.text}>
        {t('sign_up_i_agree')}
        <PageLink page="terms" openPage={openPage} />
        {t('sign_up_and')}
        <PageLink page="privacy" openPage={openPage} />.
      </Text>
    </View>
  );
};

/**
 * With flex 1 the text takes the width that is left beside the box and wraps there.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  text: { flex: 1 },
  link: { textDecorationLine: 'underline' },
});
