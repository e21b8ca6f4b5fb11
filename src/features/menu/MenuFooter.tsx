/*
 * Draws the foot of the menu: the version with the current year, and below it a wrapping row of
 * links. The links come from a table that gives each its label, address and analytics name, so a
 * new entry needs no further markup. A tap opens the page, is tracked, and then tells the owner of
 * the menu.
 */
import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import * as analytics from '@/base/analyticsEvents';
import { DateTime } from '@/base/dateTime';
import { PRIVACY_URL, rootUrl, TERMS_URL, VERSION } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { fill, type StringKey, t } from '@/base/strings';
import { openPageBeside } from '@/navigation/openPage';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { Divider, DividerType } from '@/ui/widgets/Divider';

/**
 * Shown in this order. The labels double as React keys and must therefore differ. They are string
 * keys, translated only when rendered.
 */
const links: { label: StringKey; url: string; analyticsObject: string }[] = [
  {
    label: 'side_menu_about_cvn',
    url: `${rootUrl}/context/background?include_header=false&include_footer=false`,
    analyticsObject: analytics.SIDEBAR_MENU_ABOUT_CVN,
  },
  {
    label: 'side_menu_terms_service',
    url: TERMS_URL,
    analyticsObject: analytics.SIDEBAR_MENU_TERMS_CONDITIONS,
  },
  {
    label: 'side_menu_privacy_policy',
    url: PRIVACY_URL,
    analyticsObject: analytics.SIDEBAR_MENU_PRIVACY_POLICY,
  },
];

interface Props {
  analyticsLocation: string;
  /**
   * Called last on a tap, without waiting for the page to have opened.
   */
  onTapped?(): void;
}

export const MenuFooter = ({ analyticsLocation, onTapped }: Props) => {
  // `line` may be missing from a theme; the rules between the links then take the colour of
  // `divider`.
  const { line, divider } = useTheme().colors;
  // Read once when mounted, so later renders do not build another DateTime.
  const [year] = useState(() => new DateTime().t.year());
  return (
    <View style={styles.footer}>
      <Text type={TextClass.p5}>{fill(t('side_menu_cvn_version'), { '%s': VERSION, '%d': year })}</Text>
      <View style={styles.links}>
        {links.map(({ label, url, analyticsObject }, index) => (
          <Fragment key={label}>
            {index > 0 && <Divider type={DividerType.Vertical} color={line ?? divider} style={styles.rule} />}
            <Tickable
              role="link"
              onPress={() => {
                // The promise is deliberately not awaited, so tracking and onTapped follow at
                // once.
                void openPageBeside({ title: t(label), url });
                track(analyticsObject, ANALYTICS_ACTION_EVENTS.CLICKED, { source: analyticsLocation });
                onTapped?.();
              }}
              style={styles.link}
            >
              <Text type={TextClass.p5} isBold>
                {t(label)}
              </Text>
            </Tickable>
          </Fragment>
        ))}
      </View>
    </View>
  );
};

/**
 * The negative margin of `links` cancels the horizontal padding of `link`. Both are
 * spacingScale.small and have to change together, or the first word moves out of line.
 */
const styles = StyleSheet.create({
  footer: { marginTop: spacingScale.standard },
  // The first word stands under the line above it, the room around it reaches beyond.
  links: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginLeft: -spacingScale.small },
  link: {
    minHeight: 44,
    minWidth: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacingScale.small,
  },
  rule: { height: 12 },
});
