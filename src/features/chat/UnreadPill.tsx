/*
 * Floats a pill over the chat that counts its unread rows and scrolls to the oldest of them when
 * pressed. The list's `view` is the shared state: it says which rows are in view, and
 * `useReadMarking` adds to its `read` set once they have rested there. `useUnreadRows` leaves
 * those rows out, which lowers the count. When no unread row is left, it dispatches a reading time
 * to the inbox, and the pill disappears.
 */
import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { getAppState, onAppStateChange } from '@/base/device/appState';
import { AppStateStatusEnum } from '@/base/platform';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { useObserved } from '@/ui/hooks/observable';
import { useChangeEffect } from '@/ui/hooks/refs';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import type { ListState } from './listState';
import { scrollToItem } from './scrolling';
import type { ChatSession } from './session';
import { isChatItemUnread, readingTimeOf, unreadKeyOf } from './unread';

const READING_TIME = 1000;

interface Props {
  session: ChatSession;
  listState: ListState;
  contextIsrl?: ISRL | null;
}

/** A row counts as read once the rows in view have rested for a second. */
const useReadMarking = ({ session: { tree, onRowsChange }, listState: { view } }: Props) =>
  useEffect(() => {
    const markRead = () => {
      // Behind another tab or app, rows are in view for nobody.
      if (getAppState() !== AppStateStatusEnum.ACTIVE) return;
      const { read, viewableKeys } = view.get();
      // Keys whose node is gone from the tree, or has no data, are skipped.
      const seen = viewableKeys.flatMap((key) => tree.withClientId(key)?.data ?? []).map(unreadKeyOf);
      // A new set is written, never the old one changed in place, and only if it adds something,
      // so resting on rows already read causes no update.
      if (seen.some((key) => !read.has(key))) view.set({ read: new Set([...read, ...seen]) });
    };
    // Every start cancels the one before, so only an undisturbed second marks rows: changes at 0
    // and 600 ms lead to one marking at 1600 ms. If the app is not active by then, nothing is
    // marked, and the next change of its state starts another second.
    let timer: ReturnType<typeof setTimeout> | undefined;
    let inView = view.get().viewableKeys;
    const startOver = () => {
      clearTimeout(timer);
      timer = setTimeout(markRead, READING_TIME);
    };
    const stops = [
      onRowsChange(startOver),
      onAppStateChange(startOver),
      view.subscribe(() => {
        // Writing `read` notifies this subscriber as well. Comparing the arrays by identity keeps
        // such changes from starting the second over.
        if (inView !== view.get().viewableKeys) startOver();
        inView = view.get().viewableKeys;
      }),
    ];
    // The rows already in view at the start bring no change of their own, so their second begins
    // here.
    startOver();
    return () => {
      clearTimeout(timer);
      for (const stop of stops) stop();
    };
  }, [tree, onRowsChange, view]);

/** The unread rows, the newest first. With the last of them the case counts as read. */
const useUnreadRows = ({ session, listState, contextIsrl: itemIsrl }: Props) => {
  const dispatch = useDispatch();
  const userIsrl = useSelector(myUserSelectors.isrl);
  const inboxLastReadAt = useSelector((state: AppState) =>
    inboxSelectors.itemLastReadAt(state, { itemIsrl }),
  );
  const rows = useObserved(session.state, (state) => state.rows);
  // The rows on show reach up to the topmost that is unread.
  const count = useObserved(session.state, (state) => state.numChatItemsToShow);
  const read = useObserved(listState.view, (view) => view.read);
  // Rows run from the newest to the oldest, so with a `count` of 3 the three newest are looked at.
  // A row is left out as soon as its key is in `read`, before the inbox has any new reading time.
  const unread = rows
    .slice(0, count)
    .filter(
      (chatItem) =>
        isChatItemUnread({ chatItem, userIsrl, inboxLastReadAt }) && !read.has(unreadKeyOf(chatItem)),
    );

  const markCaseRead = () =>
    dispatch(inboxActions.setInboxItemLastReadAt({ itemIsrl, readAt: readingTimeOf(rows, userIsrl) }));
  // Acts only when the last unread row goes; a change to true does nothing.
  useChangeEffect(unread.length > 0, (hasUnread) => hasUnread || markCaseRead());
  // While the inbox has no reading time for this item, a change of the rows records one, whether
  // or not any are unread.
  useChangeEffect(rows, () => inboxLastReadAt || markCaseRead());
  return unread;
};

/** Counts what is unread, and leads to the topmost of it. */
export const UnreadPill = (props: Props) => {
  const { session, listState } = props;
  const styles = useStyles(getStyles);
  useReadMarking(props);
  const unread = useUnreadRows(props);
  // The newest comes first, so the last is the oldest, which stands highest on the screen.
  const topmost = unread.at(-1);
  // A higher index means further up. With rows 0 to 2 in view and the topmost unread at 5, the
  // arrow points up; with 4 to 6 in view it points down. With no rows in view, `every` holds and
  // it points up.
  const isAbove = useObserved(listState.view, ({ viewableKeys }) => {
    const indexOf = (key?: string) => session.tree.indexOf(session.tree.withClientId(key));
    return (
      Boolean(topmost) && viewableKeys.every((key) => indexOf(key) < indexOf(topmost?.clientGeneratedId))
    );
  });
  // This return has to stay below the hooks: they must run even while no pill shows, since they do
  // the marking.
  if (!topmost) return null;

  const label = `${unread.length} ${t('unread').toLocaleLowerCase()}`;
  return (
    <CvnPressableOpacity
      style={styles.pill}
      onPress={() =>
        scrollToItem(session, topmost, { checkViewability: false, viewOffset: -spacingScale.large })
      }
    >
      <PlainText type={TextClass.p5} isBold>
        {label}
      </PlainText>
      <Icon type={isAbove ? IconType.ARROW_UP : IconType.ARROW_DOWN} iconSize={9} />
    </CvnPressableOpacity>
  );
};

/**
 * Taken out of the layout, so the rows don't move when the pill comes or goes.
 */
const getStyles = ({ colors }: Theme) => ({
  pill: {
    ...commonStyles.floatingViewShadow,
    position: 'absolute' as const,
    top: spacingScale[3],
    alignSelf: 'center' as const,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale.tiny,
    paddingVertical: spacingScale.tiny,
    paddingHorizontal: spacingScale[3],
    borderRadius: BORDER_RADIUS_MAX,
    backgroundColor: colors.primaryBackgroundHighlighted,
  },
});
