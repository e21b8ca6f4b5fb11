import type { ServiceError } from '@/base/apiErrors';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';

/** Opens the error dialog with what the service said, or else with what the caller knows. */
export const showFirstError = (errors: ServiceError[], title: string, desc?: string) => {
  const [first] = errors;
  CvnAlertModal.alert(first?.title || title, first ? first.desc : desc);
};
