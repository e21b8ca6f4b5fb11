/*
 * Declares the pack screen's route parameter and opens that screen with the isrl converted to a
 * string.
 */
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';

/**
 * Merges into the shared interface, from which PackScreen types its params.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    PackScreen: { packIsrlStr: string };
  }
}

export const openPack = (packIsrl: AnyIsrl) =>
  MainNavigationService.navigate('PackScreen', { packIsrlStr: isrlUtils.toString(packIsrl) });
