import type { ReactNode } from 'react';
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type ChatItem, ChatItemType } from '@/models/chatItem';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/** A thread only holds items together, and has nothing to quote. */
export const findQuoted = ({ parent }: ChatItem): ChatItem | undefined =>
  parent?.chatItemType === ChatItemType.THREAD ? findQuoted(parent) : (parent ?? undefined);

/** The frame around what an item answers, where there is no room to show that by indenting. */
export const QuotedParent = ({ children }: { children: ReactNode }) => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <View style={styles.corner} />
      <View style={styles.frame}>{children}</View>
    </View>
  );
};

const getStyles = ({ colors }: Theme) => ({
  row: { flexDirection: 'row' as const, marginBottom: spacingScale.tiny },
  corner: {
    width: spacingScale[3],
    marginLeft: spacingScale[2],
    marginTop: spacingScale[3],
    borderColor: colors.grayBackground,
    borderLeftWidth: 1,
    borderTopWidth: 1,
    borderTopLeftRadius: BORDER_RADIUS_SMALL,
  },
  frame: {
    flex: 1,
    padding: spacingScale.tiny,
    borderWidth: 1,
    borderColor: colors.grayBackground,
    borderRadius: BORDER_RADIUS_SMALL,
  },
});
