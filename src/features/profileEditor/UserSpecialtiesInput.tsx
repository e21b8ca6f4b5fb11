/*
 * Lets the user pick specialties from pills and look for more by typing. `useSpecialtyChoice`
 * holds the query, the chosen and the offered items; the pills and the text field only call back
 * into it. Each new chosen list is passed to the parent through an effect, while the parent
 * reaches focus and `finish` through the ref, for instance to complete a choice before saving.
 */
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { stripDashes } from '@/base/text';
import type { Specialty } from '@/models/tag';
import type { User } from '@/models/user';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { TextEntryInput, type TextEntryInputHandle } from '@/ui/input/TextEntryInput';
import { AutoCapitalize, ReturnKeyType } from '@/ui/input/TextInput';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { keepFocus } from '@/ui/press/keepFocus';
import { OneTabStop } from '@/ui/press/OneTabStop';
import { ScrollArea } from '@/ui/section/ScrollArea';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { FieldInputHandle } from './ProfileFieldInput';
import { SearchFailure } from './SearchFailure';
import { SpecialtyPills } from './SpecialtyPills';
import { useSpecialtyChoice } from './useSpecialtyChoice';

interface SpecialtyAnswer {
  title?: string;
  /** Without dashes. */
  uuid?: string;
  /**
   * The specialty itself, whose `id` is left as it was, unlike `uuid`.
   */
  data: Specialty;
}

interface UserSpecialtiesInputProps {
  ref?: Ref<FieldInputHandle>;
  user?: User;
  /** Hears of all chosen specialties at the start and after every change. */
  onChangeAnswers?(answers: SpecialtyAnswer[]): void;
  disabled?: boolean;
  autoFocus?: boolean;
}

/**
 * One shared list, so a user without specialties gives the hook the same array on every render
 * instead of a new one.
 */
const NONE: readonly Specialty[] = [];

/** What the user knows about: the chosen specialties, and a search for more. */
export const UserSpecialtiesInput = ({
  ref,
  user,
  onChangeAnswers,
  disabled = false,
  autoFocus = false,
}: UserSpecialtiesInputProps) => {
  // The question above stays in view on the smallest phones.
  const maxHeight = (useWindowHeight() - useKeyboardHeight()) * 0.4;
  const { query, setQuery, search, failure, chosen, offered, typed, choose, finish, drop } =
    useSpecialtyChoice(user?.specialties ?? NONE);
  // Points at the text field, so that the handle below can focus it for the parent.
  const field = useRef<TextEntryInputHandle>(null);
  // There is no dependency list, so the handle is rebuilt on each render and `finish` is the one
  // from the latest render.
  useImperativeHandle(ref, () => ({ focus: () => field.current?.focus(), finish }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: told of each choice once, whoever listens
  useEffect(() => {
    // Runs on mount too, so the parent knows the starting list before any press. A new
    // `onChangeAnswers` alone does not trigger it.
    onChangeAnswers?.(chosen.map((data) => ({ title: data.text, uuid: stripDashes(data.id), data })));
  }, [chosen]);

  // With a window of 800 and a keyboard of 300 the whole block gets at most (800 - 300) * 0.4 =
  // 200, and the pills scroll within it. Taps reach the pills while the keyboard is open, and
  // submitting chooses the typed match without taking focus from the field, so several can be
  // entered in a row.
  return (
    <View style={[styles.container, { maxHeight }]}>
      {chosen.length + offered.length > 0 && (
        <ScrollArea {...keepFocus} keyboardShouldPersistTaps="always" tabIndex={-1}>
          <OneTabStop aria-label={t('expertise')}>
            <SpecialtyPills
              chosen={chosen}
              offered={offered}
              disabled={disabled}
              onChoose={choose}
              onDrop={drop}
            />
          </OneTabStop>
        </ScrollArea>
      )}
      <SearchFailure failure={failure} onRetry={search} />
      <TextEntryInput
        textInputRef={field}
        value={query}
        onChangeText={setQuery}
        aria-label={t('edit_profile_specialty')}
        placeholder={`Search ${t('expertise').toLowerCase()}...`}
        editable={!disabled}
        autoCapitalize={AutoCapitalize.SENTENCES}
        autoComplete="off"
        autoFocus={autoFocus}
        returnKeyType={ReturnKeyType.NEXT}
        submitBehavior="submit"
        onSubmitEditing={() => typed && !disabled && choose(typed)}
        style={styles.entry}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  container: { gap: spacingScale[3] },
  entry: { borderRadius: BORDER_RADIUS_MEDIUM },
});
