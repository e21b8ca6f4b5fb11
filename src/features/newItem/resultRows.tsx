/*
 * Draws the rows of the new-item lists: section titles, found items in two layouts, and the row
 * that offers to create something. Both layouts of a hit are built from the same small parts for
 * faces, headline, detail and date. They hand the whole hit to `onPress`, so the caller decides
 * what a press does. The styles are shared and take their colours from the theme.
 */
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { ItemHit } from '@/domain/search/results';
import { AgentImageList } from '@/features/agents/AgentImageList';
import { AGENT_IMAGE_BORDER_WIDTH, AGENT_IMAGE_SIZE, MAX_AGENT_IMAGES } from '@/features/inbox/inboxPeople';
import type { Agent } from '@/models/agent';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { facesOf } from './people';

/**
 * The hook is called inside the markup, which is allowed because it runs on each render. It must
 * not end up behind a condition; the same goes for the parts below that do this.
 */
export const SectionTitle = ({ children }: { children: string }) => (
  <Text type={TextClass.p5} isBold role="heading" aria-level={2} style={useStyles(getStyles).section}>
    {children}
  </Text>
);

/**
 * Without `members` a hit is still drawn, with an empty list of faces.
 */
interface HitProps {
  item: ItemHit;
  members?: readonly Agent[];
  onPress(item: ItemHit): void;
}

const Faces = ({ item, members, isSmall }: Omit<HitProps, 'onPress'> & { isSmall?: boolean }) => {
  const user = useSelector(myUserSelectors.getUser);
  // `facesOf` puts the user from the store in place of the matching member. In a discussion
  // between the user and one other person it leaves the user out, so only the other face shows.
  const agents = facesOf({ user, itemType: item.itemType, collaborators: members });
  // The photos are hidden from screen readers and take no presses, so a touch on them reaches the
  // row. The hit's own count goes before the number of known agents, which is used when that count
  // is 0 or missing.
  return (
    <View aria-hidden style={useStyles(getStyles).faces}>
      <AgentImageList
        agents={agents}
        agentsLength={item.numCollaborators || agents.length}
        isPressDisabled
        minImageCount={1}
        maxImageCount={MAX_AGENT_IMAGES}
        flexDirection={isSmall ? 'row' : 'column'}
        imageSize={isSmall ? 16 : AGENT_IMAGE_SIZE}
        imageBorderWidth={isSmall ? 2 : AGENT_IMAGE_BORDER_WIDTH}
      />
    </View>
  );
};

/**
 * An empty text is shown as untitled. This also covers a chat hit whose message is empty, as that
 * message is then the headline.
 */
const Headline = ({ children }: { children: string }) => (
  <Text type={TextClass.p4} isBold enableParsingData numberOfLines={1} style={useStyles(getStyles).grows}>
    {children || t('untitled')}
  </Text>
);

/**
 * Empty text renders nothing at all, so it leaves no blank line in the row.
 */
const Detail = ({ children, lines }: { children: string; lines: number }) =>
  children ? (
    <Text type={TextClass.p4} enableParsingData numberOfLines={lines}>
      {children}
    </Text>
  ) : null;

/**
 * A hit without a date gives an empty text instead of failing.
 */
const Day = ({ item }: { item: ItemHit }) => (
  <Text type={TextClass.p5}>{ItemHit.date(item)?.getPrettyTimeStringSimple()}</Text>
);

/** A hit under the To-field. */
export const SearchResultItem = ({ item, members, onPress }: HitProps) => {
  const styles = useStyles(getStyles);
  // `line` is merged into `row` to set the faces beside the text. The other layout uses `row`
  // alone, which stacks its two lines.
  return (
    <CvnPressableOpacity onPress={() => onPress(item)} style={[styles.row, styles.line]}>
      <Faces item={item} members={members} />
      <View style={styles.grows}>
        <View style={styles.line}>
          <Headline>{item.title}</Headline>
          <Day item={item} />
        </View>
        <Detail lines={2}>{item.bodyText}</Detail>
      </View>
    </CvnPressableOpacity>
  );
};

/** A hit above the composer. That of a chat leads with the message. */
export const NewItemSearchResultItem = (props: HitProps & { switchTitleAndBody?: boolean }) => {
  const { item, members, onPress, switchTitleAndBody } = props;
  const styles = useStyles(getStyles);
  // Headline and detail swap together, so neither text is lost or shown twice. With the title
  // "Rash" and the body "Does it itch?", the switch puts the question on top and "Rash" below it.
  return (
    <CvnPressableOpacity onPress={() => onPress(item)} style={styles.row}>
      <View style={styles.line}>
        <Headline>{switchTitleAndBody ? item.bodyText : item.title}</Headline>
        <Faces item={item} members={members} isSmall />
        <Day item={item} />
      </View>
      <Detail lines={1}>{switchTitleAndBody ? item.title : item.bodyText}</Detail>
    </CvnPressableOpacity>
  );
};

export const CreateNewRow = ({ title, onPress }: { title: string; onPress(): void }) => {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // The title takes the width that is left and is cut to one line, so a long one doesn't push the
  // label out of the row.
  return (
    <CvnPressableOpacity onPress={onPress} style={[styles.row, styles.line]}>
      <Icon type={IconType.NEW} iconSize={18} strokeWidth={2.5} />
      <Text type={TextClass.p4} isBold numberOfLines={1} style={styles.grows}>
        {title}
      </Text>
      <Text type={TextClass.p5} isBold style={[styles.capitals, { color: colors.blue }]}>
        {t('create_new')}
      </Text>
    </CvnPressableOpacity>
  );
};

/**
 * `as const` keeps values such as 'row' and 'uppercase' as literal types. Widened to `string`,
 * they would not fit the style types.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    section: {
      paddingHorizontal: spacingScale.small,
      paddingTop: spacingScale.small,
      paddingBottom: spacingScale.tiny,
      color: colors.placeholder,
      textTransform: 'uppercase',
    },
    capitals: { textTransform: 'uppercase' },
    row: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: spacingScale.small,
      paddingVertical: spacingScale[2],
      borderBottomWidth: 0.5,
      borderBottomColor: colors.divider,
    },
    line: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    grows: { flex: 1 },
    faces: { pointerEvents: 'none' },
  }) as const;
