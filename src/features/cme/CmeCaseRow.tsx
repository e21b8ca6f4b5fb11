/*
 * Draws one case in the CME list as a feed item whose top right corner tells how far its credit
 * has come: still to redeem, redeemed, or covered by a certificate. That state is derived on each
 * render from two fields of the entry, the redemption time and the certificate times, and nothing
 * is kept here. The same row serves for choosing cases, which the caller switches on by giving
 * isTicked a boolean; the row then takes ticks and drops its tint. A shimmer with the same row
 * style fills the list while it loads.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { FeedItemSimple } from '@/features/feeds/FeedItemSimple';
import { feedCardStyles } from '@/features/feeds/FeedView';
import { IconBadge, tintStyles } from '@/features/feeds/IconBadge';
import { FeedItemSimpleShimmer } from '@/features/feeds/shimmers';
import type { FeedItem } from '@/models/feedItem';
import { IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { ContentPill } from '@/ui/widgets/ContentPill';

const BADGE = 16;

/**
 * A missing list and an empty one both give undefined, so callers need just one test. The last
 * element is taken as the latest, which relies on times being appended in order.
 */
const lastCertificateOf = ({ cmeCertsGeneratedAt }: FeedItem) => cmeCertsGeneratedAt?.at(-1);

const Status = ({ entry, isChoosing }: { entry: FeedItem; isChoosing: boolean }) => {
  const styles = useStyles(getStyles);
  const certifiedAt = lastCertificateOf(entry);
  // The certificate's time wins where both are set, and the label and badge below follow the same
  // choice. With neither time, the pill is shown instead.
  const time = certifiedAt ?? entry.cmeRedeemedAt;
  if (!time) return <ContentPill text={t('redeem')} style={styles.pill} />;
  return (
    <View style={styles.status}>
      <Text type={TextClass.p5} style={styles.time}>
        {`${t(certifiedAt ? 'cme_last_cert' : 'redeemed')}: ${time.getPrettyTimeStringSimple()}`}
      </Text>
      {certifiedAt && <IconBadge type={IconType.CERTIFICATE} color="purple" size={BADGE} iconSize={11} />}
      {!certifiedAt && !isChoosing && <IconBadge size={BADGE} strokeWidth={3} />}
    </View>
  );
};

interface Props {
  entry: FeedItem;
  /** Given while cases are chosen for a certificate. */
  isTicked?: boolean;
  /**
   * Gets the entry back, so one function can serve the whole list and keep its identity, which
   * memo needs to skip renders.
   */
  onTick(entry: FeedItem): void;
  analyticsLocation: string;
}

export const CmeCaseRow = memo(({ entry, isTicked, onTick, analyticsLocation }: Props) => {
  const styles = useStyles(getStyles);
  const { green, purple } = useStyles(tintStyles);
  // False and undefined differ: false is a row that can be ticked but is not, undefined a row
  // outside choosing. A plain truth test would mix them up.
  const isChoosing = isTicked !== undefined;
  // Purple comes after green because later styles win, so a redeemed case with a certificate shows
  // purple.
  const tint = [entry.cmeRedeemedAt && green, lastCertificateOf(entry) && purple];
  return (
    <FeedItemSimple
      item={entry}
      itemEnterMethod={ITEM_ENTER_METHOD.CME}
      showTags
      showBodyText={false}
      isTicked={isTicked}
      onTick={isChoosing ? () => onTick(entry) : undefined}
      customTopRightComponent={<Status entry={entry} isChoosing={isChoosing} />}
      analyticsLocation={analyticsLocation}
      style={[styles.row, isChoosing ? isTicked && styles.ticked : tint]}
    />
  );
});

export const CmeCaseShimmer = () => (
  <FeedItemSimpleShimmer showBodyTextShimmers={false} style={useStyles(getStyles).row} />
);

const getStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      ...feedCardStyles(theme).card,
      minHeight: 100,
      paddingHorizontal: spacingScale.standard,
      paddingVertical: spacingScale[3],
    },
    ticked: { backgroundColor: theme.colors.primaryBackgroundHighlighted },
    status: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[1] },
    time: { fontStyle: 'italic' },
    pill: {
      paddingVertical: spacingScale[0],
      paddingHorizontal: spacingScale[2],
      backgroundColor: theme.colors.orange,
    },
  });
