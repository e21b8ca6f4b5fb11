/*
 * Lays out a photo beside a name, with the association as an optional second line, in one
 * pressable row. The row takes the press for everything inside it, so the photo's own press is
 * overridden and the photo is hidden from screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { openProfile } from '@/features/agents/openProfile';
import { User } from '@/models/user';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

interface Props {
  creator?: User | null;
  /**
   * Shown as given even without a creator, and passed on to the profile.
   */
  name: string;
  isAnonymous?: boolean;
  photoSize: number;
  showsAssociation?: boolean;
  onPress?(): void;
}

/** Who made a case or a pack. A press opens their profile. */
export const CreatorBlock = ({ creator, name, isAnonymous, photoSize, showsAssociation, onPress }: Props) => {
  // Any gap in the chain gives a falsy value, and the second line is then left out.
  const association = showsAssociation && creator?.currentAffiliation?.association?.name;
  // Anonymity outweighs the id: a creator with an id still cannot be opened when `isAnonymous` is
  // set.
  const isKnown = !isAnonymous && Boolean(creator?.id);
  // `onPress` adds to opening the profile and does not replace it; a disabled row runs neither.
  const open = () => {
    openProfile(creator?.id, name);
    onPress?.();
  };
  return (
    <CvnPressableOpacity disabled={!isKnown} onPress={isKnown ? open : undefined} style={styles.block}>
      <AgentPhoto
        aria-hidden
        agent={creator}
        size={photoSize}
        showAnonymous={isAnonymous}
        border={User.hasJoinedPilot(creator)}
        isPressDisabledOverride
      />
      <View style={styles.names}>
        <Text type={TextClass.p5} isBold numberOfLines={1}>
          {name}
        </Text>
        {association ? (
          <Text type={TextClass.p6} numberOfLines={1}>
            {association}
          </Text>
        ) : null}
      </View>
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  block: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: spacingScale[2] },
  names: { flexShrink: 1 },
});
