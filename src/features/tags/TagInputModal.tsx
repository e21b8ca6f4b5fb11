import { ScrollView } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { Tag } from '@/models/tag';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { useSyncedState } from '@/ui/hooks/state';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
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

declare module '@/navigation/params' {
  interface RouteParams {
    TagInputModal: Params;
  }
}

const MAX_WIDTH = 400;
const NO_TAGS: Tag[] = [];

/** Edits a list of tags, and hands it back. */
export const TagInputModal = ({ navigation, route }: DialogRoute<Params>) => {
  const styles = useStyles(getStyles);
  const close = useClosing(navigation);
  const { defaultTags = NO_TAGS, onDone, onCancel } = route?.params ?? {};
  const [tags, setTags] = useSyncedState(defaultTags);
  const cancel = () => close(onCancel);

  return (
    <CvnModal
      aria-label={t('tag_input_modal_title')}
      closeHandler={cancel}
      popupContainerStyle={styles.growing}
      popupStyle={styles.popup}
    >
      <Text type={TextClass.p3} isBold role="heading">
        {t('tag_input_modal_title')}
      </Text>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.area} contentContainerStyle={styles.tags}>
        <TagInputWidget tags={defaultTags} onUpdate={(update) => setTags(update.tags)} />
      </ScrollView>
      <PrimarySecondaryCTARow
        widths="even"
        secondaryProps={{ title: t('cancel'), type: ButtonClass.CLEAR }}
        onSecondaryPress={cancel}
        primaryProps={{ title: t('done') }}
        onPrimaryPress={() => close(() => onDone?.({ tags }))}
      />
    </CvnModal>
  );
};

const getStyles = ({ colors }: Theme) =>
  ({
    growing: { flexGrow: 1, maxWidth: MAX_WIDTH + 2 * spacingScale.standard },
    popup: { flexGrow: 1, justifyContent: 'center', gap: spacingScale.small },
    area: { borderRadius: BORDER_RADIUS_MEDIUM, backgroundColor: colors.inputBackground },
    tags: { padding: spacingScale[3] },
  }) as const;
