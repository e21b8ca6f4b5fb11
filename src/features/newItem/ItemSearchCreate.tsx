/*
 * Combines a recipient line, suggestion pills and a result list over one piece of text. The parent
 * owns the recipients and is told of additions and removals; the text and whether the results were
 * dismissed live here. Whether results show is derived on each render from recipients, focus, text
 * and that dismissal. Picking an item or cancelling dismisses the results, and typing or focusing
 * the field again brings them back.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { searchActions } from '@/domain/search/actions';
import type { ItemHit } from '@/domain/search/results';
import { AgentSuggestedPillList } from '@/features/agents/AgentSuggestedPillList';
import { useFocusWithin } from '@/features/composer/useFocusWithin';
import { hasAccount } from '@/features/members/roles';
import { useContacts, useSuggestions } from '@/features/members/useMembers';
import type { Agent } from '@/models/agent';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useComponentHeight } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import type { TextInputHandle } from '@/ui/input/TextInput';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useSinglePress } from '@/ui/press/doublePress';
import { keepFocus } from '@/ui/press/keepFocus';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { findRecipients } from './people';
import { RecipientLine } from './RecipientLine';
import { RecipientResults } from './RecipientResults';

export interface ItemSearchCreateHandle {
  /**
   * The text as of the latest render, not a live value: read it from the ref each time instead of
   * keeping a copy.
   */
  inputText: string;
  focusInput(): void;
}

interface Props {
  ref?: Ref<ItemSearchCreateHandle>;
  /**
   * Not changed here; an added or removed agent shows only once the parent passes a new list.
   */
  recipients: readonly Agent[];
  /** A plain search box, with nothing below it. */
  isSearch: boolean;
  /** In place of the recipients and the field. */
  titleBar?: ReactNode;
  placeholder: string;
  autoFocus?: boolean;
  /**
   * Makes the input read-only, stops presses on the header and hides the results.
   */
  isLocked: boolean;
  /** The results lie over what follows the field in its parent, all but this much at the bottom. */
  bottomInset: number;
  onAddMember(agent: Agent): void;
  onRemoveMember(agent: Agent): void;
  onSelectItem(hit: ItemHit): void;
  onBackPress?(): void;
  /** Absent below a header, which has a close mark of its own. */
  onClose?(): void;
  /**
   * Called when focus leaves the field as a whole, not on each blur event of the input.
   */
  onBlur(): void;
}

/** The To-field: says whom a new message goes to, and searches people and items. */
export const ItemSearchCreate = ({ ref, recipients, isSearch, titleBar, isLocked, ...props }: Props) => {
  const styles = useStyles(getStyles);
  const dispatch = useDispatch();
  const field = useRef<TextInputHandle>(null);
  const [text, setText] = useState('');
  // Kept apart from the text, because with no recipients an empty field would otherwise go on
  // showing results after a choice.
  const [isDismissed, setIsDismissed] = useState(false);
  // The measured height of the header, used as the top of the results so that they begin right
  // below it, also when the header grows.
  const [height, onLayout] = useComponentHeight();
  const { isFocused, handlers } = useFocusWithin();
  const suggested = useSuggestions(undefined, true);
  const { contacts, isPermitted } = useContacts(true);
  // Has no dependency list, so the handle is rebuilt on every render and inputText keeps up with
  // the text.
  useImperativeHandle(ref, () => ({ inputText: text, focusInput: () => field.current?.focus() }));
  // Gaining focus is not reported, only losing it.
  useChangeEffect(isFocused, () => {
    if (!isFocused) props.onBlur();
  });

  const found = findRecipients({ suggested, contacts, query: text }, recipients);
  // Without recipients the results show even for an empty field without focus. With one or more,
  // focus and some non-blank text are needed: one recipient and a text of two spaces trims to ''
  // and gives false.
  const isSearching = recipients.length === 0 || (isFocused && text.trim() !== '');
  const showsResults = isSearching && !isDismissed && !titleBar;
  // Tests the untrimmed text, so a single space already turns the close button into the cancel
  // button.
  const mayCancel = showsResults && text !== '';

  // Both steps are needed: clearing the text alone would leave the results up while there are no
  // recipients.
  const dismiss = () => {
    setText('');
    setIsDismissed(true);
  };
  const add = (agent: Agent) => {
    // An agent without an account never reaches the parent: the text is cleared, a toast explains,
    // and the return skips the steps below.
    if (!hasAccount(agent)) {
      dismiss();
      const desc = 'Inviting non-system contacts has not yet been implemented.';
      return new CvnToast({ type: ToastType.WARNING, title: 'Not yet implemented', desc }).show();
    }
    props.onAddMember(agent);
    // No dismissal is needed here: once the parent has added the agent there is a recipient and
    // the text is empty, so isSearching turns false.
    setText('');
    // Puts the cursor back so that the next name can be typed at once.
    field.current?.focus();
  };
  // The pill list passes an object, whereas add takes the agent itself; the wrapper is there for
  // repeated presses.
  const addSuggested = useSinglePress(({ agent }: { agent: Agent }) => add(agent));
  // The parent gets the hit first, then the field is cleared, and the choice is logged by its
  // isrl.
  const select = (hit: ItemHit) => {
    props.onSelectItem(hit);
    dismiss();
    dispatch(searchActions.logSelectedItem({ itemIsrl: hit.isrl }));
  };
  const cancel = () => {
    dismiss();
    // Without the blur the field would keep focus, and pressing it again would give no focus event
    // to bring the results back.
    field.current?.blur();
  };

  // Built apart from the layout because a titleBar takes its place. Its one button has two roles:
  // cancel while there is text over open results, otherwise close, and it is left out if neither
  // applies.
  const input = (
    <>
      <RecipientLine
        {...{ field, recipients, text }}
        placeholder={props.placeholder}
        autoFocus={props.autoFocus}
        onRemove={props.onRemoveMember}
        onChangeText={(typed) => {
          setText(typed);
          setIsDismissed(false);
        }}
        onFocus={() => {
          // The shared handler has to be called by hand, since this onFocus also lifts the
          // dismissal.
          handlers.onFocus();
          setIsDismissed(false);
        }}
        onBlur={handlers.onBlur}
        readOnly={isLocked}
      />
      {(mayCancel || props.onClose) && (
        <CvnPressableOpacity
          aria-label={t(mayCancel ? 'cancel' : 'close')}
          hitSlop={LARGE_HIT_SLOP}
          onPress={mayCancel ? cancel : props.onClose}
        >
          {mayCancel ? (
            <Text type={TextClass.p4} isBold style={styles.cancel}>
              {t('cancel')}
            </Text>
          ) : (
            <Icon type={IconType.CLOSE} iconSize={16} />
          )}
        </CvnPressableOpacity>
      )}
    </>
  );

  // The results are a sibling of the header, not a child, so they are positioned in the parent and
  // can cover what follows. They carry the same focus handlers as the header, so focus moving into
  // them can count as staying in the field.
  return (
    <>
      <View {...handlers} onLayout={onLayout} style={[styles.header, isLocked && styles.locked]}>
        <View style={styles.line}>
          {props.onBackPress && (
            <CvnPressableOpacity aria-label={t('back')} hitSlop={LARGE_HIT_SLOP} onPress={props.onBackPress}>
              <Icon type={IconType.CHEVRON_LEFT} iconSize={16} />
            </CvnPressableOpacity>
          )}
          {isSearch ? (
            <Icon type={IconType.SEARCH} iconSize={16} />
          ) : (
            <Text type={TextClass.p3} style={styles.label}>{`${t('to')}:`}</Text>
          )}
          {titleBar || input}
        </View>
        {!isSearch && !titleBar && isFocused && text === '' && found.suggestions.length > 0 && (
          <View {...keepFocus} style={[styles.line, styles.suggestions]}>
            <Text type={TextClass.p4} style={[styles.label, styles.italic]}>{`${t('suggested')}:`}</Text>
            <AgentSuggestedPillList agents={found.suggestions} onAgentPress={addSuggested} />
          </View>
        )}
      </View>
      {showsResults && !isLocked && (
        <View
          {...handlers}
          {...keepFocus}
          style={[styles.results, { top: height, bottom: props.bottomInset }]}
        >
          <RecipientResults
            {...found}
            text={text}
            areContactsRefused={!isSearch && isPermitted === false}
            onAdd={add}
            onSelect={select}
            style={[styles.list, isSearch && styles.asHighAsNeeded]}
          />
        </View>
      )}
    </>
  );
};

/**
 * The results container uses box-none, so presses beside the list reach what lies beneath. In a
 * plain search the list takes flexGrow 0 and is only as high as its content.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    header: {
      backgroundColor: colors.primaryBackground,
      borderBottomWidth: 1,
      borderBottomColor: colors.divider,
    },
    locked: { pointerEvents: 'none' },
    line: {
      minHeight: 54,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[3],
      paddingHorizontal: spacingScale.small,
    },
    suggestions: { minHeight: 40, paddingRight: 0 },
    label: { color: colors.placeholder, flexShrink: 0 },
    italic: { fontStyle: 'italic' },
    cancel: { color: colors.blue },
    results: { position: 'absolute', left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
    list: { backgroundColor: colors.primaryBackground },
    asHighAsNeeded: { flexGrow: 0 },
  }) as const;
