/*
 * Holds two gates that stand before posting. findFault checks the entries and returns the texts
 * that tell what is wrong, or undefined if they pass. confirmPosting asks the user where needed
 * and calls post with the road to take. It returns nothing and may call post much later or, after
 * a cancel, not at all, so follow-up work belongs in post.
 */
import { fill, t } from '@/base/strings';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { isImpactInputAmountValid } from '@/ui/impact/ImpactValue';
import { TITLE_MIN_LENGTH } from './itemOrderProps';

interface Entries {
  title: string;
  /** For each expert. */
  offer?: number;
  minPrice: number;
}

/** The title and the text of what is wrong with the form, if anything is. */
export const findFault = ({ title, offer, minPrice }: Entries): [title: string, desc: string] | undefined => {
  // The price comes first and only one fault is returned, so a bad price hides a title that is too
  // short.
  if (!isImpactInputAmountValid({ amount: offer, minValue: minPrice })) {
    return [
      t('payment_amount_validation_error_title'),
      fill(t('payment_amount_validation_error_desc'), { '%d': minPrice }),
    ];
  }
  // Blanks at either end don't count: 14 letters and three trailing spaces make 14 and fail, while
  // 15 letters pass.
  if (title.trim().length >= TITLE_MIN_LENGTH) return undefined;
  return [
    t('item_order_title_validation_error_title'),
    fill(t('item_order_title_validation_error_desc'), { '%length': TITLE_MIN_LENGTH }),
  ];
};

/** Asks first where posting does more to the case than the user may expect. */
export const confirmPosting = (
  { isDraft, createNewItem }: { isDraft: boolean; createNewItem?: boolean },
  post: (road: { createNewItem: boolean }) => void,
) => {
  // Dismisses the question before posting, so that an alert opened by post isn't the one taken
  // away.
  const goOn = () => {
    CvnAlertModal.dismiss();
    // The createNewItem passed in only decides whether a draft gets a warning; post receives true
    // for a published item and false for a draft.
    post({ createNewItem: !isDraft });
  };
  const cancel = { title: t('cancel'), onPress: CvnAlertModal.dismiss };
  if (!isDraft) {
    CvnAlertModal.alert(
      'Post as separate item?',
      'Since this item was already published, this question will posted as a new item.',
      [
        { ...cancel, type: ButtonClass.secondary },
        { title: t('okay'), type: ButtonClass.primary, onPress: goOn },
      ],
    );
  } else if (createNewItem) {
    CvnAlertModal.alert(
      'Posting will share the entire item',
      'You currently have other comments in this item that will be visible to others after posting.',
      [
        { title: t('post'), type: ButtonClass.BLUE, onPress: goOn },
        { ...cancel, type: ButtonClass.CLEAR },
      ],
    );
  } else post({ createNewItem: false });
};
