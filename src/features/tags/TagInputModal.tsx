/*
 * Wraps the tag input in a dialog with Done and Cancel. The input keeps the list being edited and
 * reports it when its tags are stored; the dialog holds on to the last report and gives that to
 * onDone.
 */
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { Tag } from '@/models/tag';
import { ChoiceDialog } from '@/ui/dialog/ChoiceDialog';
import type { DialogRoute } from '@/ui/dialog/useClosing';
import { useSyncedState } from '@/ui/hooks/state';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { TagInputWidget } from './TagInputWidget';

interface Params {
  defaultTags?: Tag[];
  /** Gets the tags that are stored: one that is still on its way to the service is not among them. */
  onDone(args: { tags: Tag[] }): void;
  onCancel?(): void;
}

/**
 * Adds this dialog's parameters to the shared route types, so that they are known under its route
 * name.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    TagInputModal: Params;
  }
}

/**
 * One shared array, so that a route without defaultTags yields the same value on each render and
 * not a new list.
 */
const NO_TAGS: Tag[] = [];

/** Edits a list of tags, and hands it back. */
export const TagInputModal = ({ navigation, route }: DialogRoute<Params>) => {
  const styles = useStyles(getStyles);
  const { defaultTags = NO_TAGS, onDone, onCancel } = route?.params ?? {};
  // Holds the defaults until the first report. The input below is still given defaultTags, not
  // this state, so its own reports do not come back to it as a newly given list. With Heart given
  // and Travel still being stored, this stays at Heart.
  const [tags, setTags] = useSyncedState(defaultTags);
  return (
    <ChoiceDialog
      navigation={navigation}
      title={t('tag_input_modal_title')}
      onDone={() => onDone?.({ tags })}
      onCancel={onCancel}
      areaStyle={styles.area}
    >
      <View style={styles.tags}>
        <TagInputWidget tags={defaultTags} onUpdate={(update) => setTags(update.tags)} />
      </View>
    </ChoiceDialog>
  );
};

const getStyles = ({ colors }: Theme) =>
  ({
    area: { borderRadius: BORDER_RADIUS_MEDIUM, backgroundColor: colors.inputBackground },
    tags: { padding: spacingScale[3] },
  }) as const;
