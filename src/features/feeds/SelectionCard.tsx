import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { FeedItem } from '@/models/feedItem';
import { Button } from '@/ui/button/Button';
import { columnStyle } from '@/ui/card/column';
import { CardPosition } from '@/ui/card/position';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import type { EntrySelection } from './useSelection';

export const PressableWord = ({
  text,
  type = TextClass.p3,
  onPress,
}: {
  text: string;
  type?: TextClass;
  onPress(): void;
}) => (
  <CvnPressableOpacity hitSlop={DEFAULT_HIT_SLOP} onPress={onPress}>
    <Text type={type} style={{ color: useTheme().colors.blue }}>
      {text}
    </Text>
  </CvnPressableOpacity>
);

export const LIST_CARD_OPTIONS = {
  initialCardPosition: CardPosition.Auto,
  style: columnStyle,
  contentContainerStyle: { paddingBottom: spacingScale[3] },
};

interface Props {
  selection: EntrySelection;
  /** Those that are loaded. */
  entries?: readonly FeedItem[];
  actionTitle: string;
  isBusy?: boolean;
  onAction(): void;
  onCancel(): void;
}

/** What the bottom card holds while several rows are chosen for one action. */
export const SelectionCard = ({ selection, entries, actionTitle, isBusy, onAction, onCancel }: Props) => {
  const count = selection.isrls.length;
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Text type={TextClass.p3} isBold aria-live="polite" style={styles.tally}>
          {`${count} ${t('of')} ${entries?.length ?? 0} ${t('selected')}`.toLowerCase()}
        </Text>
        <Text type={TextClass.p3}>{t('select')}</Text>
        <PressableWord text={t('select_none')} onPress={selection.clear} />
        <Divider type={DividerType.Vertical} color={useTheme().colors.gray} style={styles.divider} />
        <PressableWord text={t('select_all')} onPress={() => selection.selectAll(entries)} />
      </View>
      <View style={styles.line}>
        <PressableWord text={t('cancel')} onPress={onCancel} />
        <Button
          title={actionTitle}
          isDisabled={count === 0}
          isLoading={isBusy}
          onPress={onAction}
          containerStyle={styles.action}
          outerStyle={styles.shrinks}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { gap: spacingScale[4] },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacingScale[2] },
  tally: { flex: 1 },
  action: { maxWidth: '100%' },
  shrinks: { flexShrink: 1, marginLeft: spacingScale[2] },
  divider: { alignSelf: 'stretch' },
});
