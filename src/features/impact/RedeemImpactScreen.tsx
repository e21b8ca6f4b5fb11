import { ScrollView, View } from 'react-native';
import { rootUrl } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ProgressiveImage } from '@/features/media/ProgressiveImage';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { columnStyle } from '@/ui/card/column';
import { Icon, IconType } from '@/ui/icons/Icon';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

const PICTURES = `${rootUrl}/static/img/rewards`;
const PICTURE_SIZE = 50;
const BLUR = 10;

const REWARDS: [title: string, description: string, price: number, picture: string][] = [
  ['Lanyard', 'Wide strap, soft fabric, with stainless steel hook.', 50, 'reward_lanyard.jpg'],
  ['Hat', 'Classic, low-profile, strapback cotton hat.', 100, 'reward_hat.jpg'],
  ['Notebook', 'Dot grid, hard cover, premium thickness paper.', 200, 'reward_notebook.jpg'],
  ['Ceramic mug', '15oz, handmade, with embossed Symbol.', 500, 'reward_mug.jpg'],
  ['Full-zip hoodie', 'Cotton hoodie, with embroidered Symbol.', 1000, 'reward_hoodie.jpg'],
  ['Messenger bag', 'Perfect daily-use, leather carry-on bag.', 2000, 'reward_bag.jpg'],
];

/** What is planned for Impact to buy. Only the prices are to be read yet. */
export const RedeemImpactScreen = () => {
  const styles = useStyles(getStyles);
  const { blackLightest, grayDarker } = useTheme().colors;
  return (
    <BackgroundScreen>
      <ScrollView tabIndex={0} contentContainerStyle={columnStyle}>
        <View style={styles.header}>
          <Text type={TextClass.h5} boldness={TEXT_BOLDNESS.MEDIUM} role="heading">
            {t('redeem_impact_title')}
          </Text>
          <Text type={TextClass.p3} isBold style={styles.state}>
            {t('redeem_impact_subtitle').toUpperCase()}
          </Text>
          <Text type={TextClass.p3}>{t('redeem_impact_desc')}</Text>
        </View>
        {REWARDS.map(([title, description, price, picture], index) => (
          <View key={title} style={styles.row}>
            <View style={[styles.picture, commonStyles.containerNoFlex]}>
              <ProgressiveImage
                origUrl={`${PICTURES}/${picture}`}
                thumbUrl={`${PICTURES}/${picture}`}
                origBlurRadius={BLUR}
                thumbBlurRadius={BLUR}
                style={commonStyles.fullAbsolute}
              />
              <View style={[commonStyles.fullAbsolute, commonStyles.containerNoFlex, styles.veil]}>
                <Icon type={IconType.LOCK_FILLED} color={blackLightest} />
              </View>
            </View>
            <View aria-hidden style={styles.texts}>
              <Text type={TextClass.p3} isBold style={styles.hidden}>
                {title}
              </Text>
              <Text type={TextClass.p4} style={styles.hidden}>
                {description}
              </Text>
            </View>
            <View style={styles.price}>
              <ImpactValue val={price} textClass={TextClass.p1} isBold textColor={grayDarker} />
              {index === 0 && (
                <Text type={TextClass.p5} isBold style={styles.caption}>
                  {t('impact').toUpperCase()}
                </Text>
              )}
            </View>
          </View>
        ))}
      </ScrollView>
    </BackgroundScreen>
  );
};

const getStyles = ({ colors }: Theme) => ({
  header: { padding: spacingScale.standard, gap: spacingScale[1] },
  state: { color: colors.gray2 },
  row: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[3],
    paddingHorizontal: spacingScale.standard,
    paddingVertical: spacingScale[3],
    backgroundColor: colors.primaryBackground,
  },
  picture: {
    width: PICTURE_SIZE,
    height: PICTURE_SIZE,
    borderRadius: PICTURE_SIZE / 2,
    overflow: 'hidden' as const,
    backgroundColor: colors.grayLighter,
  },
  veil: { backgroundColor: '#FFFFFF4D' },
  texts: { flex: 1, alignItems: 'flex-start' as const, gap: spacingScale[1] },
  hidden: {
    color: colors.gray,
    backgroundColor: colors.gray,
    borderRadius: BORDER_RADIUS_SMALL,
    overflow: 'hidden' as const,
  },
  price: { minWidth: 70, alignItems: 'flex-end' as const },
  caption: { marginTop: -4, color: colors.grayDarker },
});
