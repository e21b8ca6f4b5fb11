/*
 * Shows the teaching points from the route's parameters on a reading page, falling back to an
 * empty list, and adds the route to the navigation's parameter types.
 */
import type { Rationale } from '@/models/rationale';
import { ReadingPage } from './ReadingPage';
import { TeachingPoints } from './teaching/TeachingPoints';

interface Params {
  teachingPoints: Rationale[];
}

declare module '@/navigation/params' {
  interface RouteParams {
    TeachingPointsScreen: Params;
  }
}

export const TeachingPointsScreen = ({ route }: { route: { params?: Params } }) => (
  <ReadingPage>
    <TeachingPoints teachingPoints={route.params?.teachingPoints ?? []} />
  </ReadingPage>
);
