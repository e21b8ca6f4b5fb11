import { MainNavigationService } from '@/navigation/service';

declare module '@/navigation/params' {
  interface RouteParams {
    ProfileScreenModal: {
      userId?: number | null;
      /** The dialog's title until its user is loaded. */
      userName?: string;
    };
  }
}

export const openProfile = (userId: number | null | undefined, userName: string) =>
  MainNavigationService.navigate('ProfileScreenModal', { userId, userName });
