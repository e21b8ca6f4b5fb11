import { getAppState } from '@/base/device/appState';
import { AppStateStatusEnum } from '@/base/platform';

export const isInBackground = () => getAppState() === AppStateStatusEnum.BACKGROUND;
