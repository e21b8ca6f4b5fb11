import { useDispatch } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import type { ISRL } from '@/models/isrl';
import { kvoActions } from '@/runtime/links/actions';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { hideError, showFailure } from '@/ui/overlay/failures';

type Params = Record<string, unknown>;

interface Options {
  itemIsrl?: ISRL | null;
  itemHash?: string | null;
  /** A link that is known already: nothing is fetched then. */
  itemUrl?: string | null;
  params?: Params;
  /** The link lets whoever opens it join the case, for a while. */
  expiring?: boolean;
}

interface Request {
  params?: Params;
  successCallback?(result: { url: string }): void;
  failureCallback?(failure: { errors: ServiceError[] }): void;
  alwaysCallback?(): void;
}

/** Gets a case's short link from the service, with the progress bar up meanwhile. */
export const useGetItemShareUrl = ({
  itemIsrl,
  itemHash,
  itemUrl,
  params: common,
  expiring = true,
}: Options) => {
  const dispatch = useDispatch();

  const getItemShareUrl = ({ params, successCallback, failureCallback, alwaysCallback }: Request = {}) => {
    if (itemUrl) {
      successCallback?.({ url: itemUrl });
      alwaysCallback?.();
      return;
    }
    const panel = getDetailPanel();
    hideError();
    dispatch(showProgressBar(panel));
    dispatch(
      kvoActions.getUrl({
        hash: itemHash ?? undefined,
        isrl: itemIsrl,
        expiring,
        shorten: true,
        params: { ...common, ...params },
        successCallback,
        failureCallback: ({ errors }) => {
          showFailure(errors);
          failureCallback?.({ errors });
        },
        alwaysCallback: () => {
          dispatch(hideProgressBar(panel));
          alwaysCallback?.();
        },
      }),
    );
  };

  return { getItemShareUrl };
};
