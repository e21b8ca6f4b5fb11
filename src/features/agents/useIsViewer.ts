import { useSelector } from 'react-redux';
import { ClassId } from '@/base/enums';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { Agent } from '@/models/agent';
import type { AppState } from '@/runtime/store/state';

/** Whether the agent is the one who is signed in. */
export const useIsViewer = ({ id, isrl }: Agent) =>
  useSelector((state: AppState) => isrl?.classId === ClassId.USER && id === myUserSelectors.id(state));
