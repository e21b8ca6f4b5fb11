import { t } from '@/base/strings';
import { isrlUtils } from '@/models/isrl';
import { openCase } from '@/navigation/openCase';
import { alertOkay } from '@/ui/overlay/failures';
import type { OfCase } from './hooks';

interface Wish extends OfCase {
  isTrainingCase: boolean;
  showCaseEditor?: boolean;
}

/** Opens the workspace of a case that is past its draft. Training cases have none: their page would open once more. */
export const openForEditing = ({ contextIsrl, isTrainingCase, showCaseEditor }: Wish) => {
  if (isTrainingCase)
    return alertOkay(
      t('create_case_error_unsupported_item_type_title'),
      t('create_case_error_unsupported_item_type_desc'),
    );
  void openCase({
    createNewItem: false,
    itemIsrlStr: isrlUtils.toString(contextIsrl),
    overrideNonDraftSummaryViewDefault: true,
    showCaseEditor,
  });
};
