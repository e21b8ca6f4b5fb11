/*
 * Draws the top of a pack's page: the banner, the shield that overlaps its lower edge, the title
 * and description, the progress counts, the tags and the people. Nearly all of it is derived from
 * the pack on each render; the store adds the user's id, and a feature flag decides about the
 * credits. Nothing is loaded or kept here, so a changed pack has to arrive through the props. The
 * children come last inside the padded column, and so share its side padding and gaps.
 */
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { AgentImageList } from '@/features/agents/AgentImageList';
import { CreatorBlock } from '@/features/feeds/CreatorBlock';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { TagList } from '@/features/tags/TagList';
import { AgentNameType } from '@/models/agent';
import { PACK_TYPE_TO_NAME, type Pack } from '@/models/pack';
import { Tag } from '@/models/tag';
import { User } from '@/models/user';
import { SOURCE_IMAGE_PACK_BANNER } from '@/ui/background/sources';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { PackShieldImage } from './PackShieldImage';
import { shareText, solversText } from './packTexts';

/**
 * Goes together with the shield's top margin of -90 and the banner's height of 150. The shield
 * starts 150 - 90 = 60 points below the top of the banner and ends at 180, so 30 points of it hang
 * below the banner. Changing one of the three numbers moves this overlap.
 */
const SHIELD_SIZE = 120;

/** What stands above a pack's cases. The children follow at its end. */
export const PackHeader = ({ pack, children }: { pack: Pack; children: ReactNode }) => {
  const styles = useStyles(getStyles);
  const { CME } = useFeatureFlags();
  const myId = useSelector(myUserSelectors.id);
  const { creator, numItems, type } = pack;
  // A pack with no type, or with a type that has no entry in the name table, puts a falsy second
  // element in this list instead of making the list shorter.
  const tags = Tag.fromJSList([
    { name: t('pack') },
    type && PACK_TYPE_TO_NAME[type] && { name: PACK_TYPE_TO_NAME[type] },
  ]);
  // Exactly one case takes the singular word. Zero takes the plural, like every other number.
  const completed = `${t(numItems === 1 ? 'case_word' : 'cases_word')} ${t('completed')}`;

  return (
    <>
      <Image source={SOURCE_IMAGE_PACK_BANNER} aria-hidden resizeMode="cover" style={styles.banner} />
      <View style={styles.facts}>
        <PackShieldImage pack={pack} size={SHIELD_SIZE} style={styles.shield} />
        <Text type={TextClass.h5} isBold role="heading" aria-level={2}>
          {pack.title}
        </Text>
        {pack.desc ? (
          <Text type={TextClass.p3} enableParsingData>
            {pack.desc}
          </Text>
        ) : null}
        <Text type={TextClass.p4} isBold style={styles.count}>
          {shareText(pack.agentNumInteracted, numItems, completed)}
        </Text>
        {CME && pack.numCmeCredits > 0 && (
          <Text type={TextClass.p4} isBold style={styles.count}>
            {shareText(pack.agentNumCmeCreditsPotential, pack.numCmeCredits, t('pack_cme_credits_available'))}
          </Text>
        )}
        <TagList tags={tags} />
        <View style={styles.people}>
          <View style={styles.creator}>
            <CreatorBlock
              creator={creator}
              name={User.getPreferredName({
                user: creator,
                type: AgentNameType.PRO,
                isMe: creator?.id === myId,
              })}
              photoSize={32}
              showsAssociation
            />
          </View>
          <AgentImageList agents={pack.recentSolvers} agentsLength={pack.numSolvers} />
          <Text type={TextClass.p5} boldness={TEXT_BOLDNESS.MEDIUM}>
            {solversText(pack)}
          </Text>
        </View>
        {children}
      </View>
    </>
  );
};

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    banner: { width: '100%', height: 150 },
    facts: { gap: spacingScale[2], paddingHorizontal: spacingScale.standard, paddingBottom: spacingScale[4] },
    shield: { marginTop: -90 },
    count: { color: colors.gray2 },
    people: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[1],
      marginVertical: spacingScale[2],
    },
    creator: { flex: 1, flexDirection: 'row' },
  });
