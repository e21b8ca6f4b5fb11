/*
 * Joins the routes for items, members, settings and notes with the planting of cases and the
 * control command that makes one; seeding gives the maps that they share an empty start.
 */
import type { Area } from '../../router';
import { itemRoutes } from './itemRoutes';
import { memberRoutes } from './memberRoutes';
import { noteRoutes } from './noteRoutes';
import { makeCase, plantCase } from './plant';
import { settingRoutes } from './settingRoutes';

export const cases: Area = {
  seed(state) {
    state.cases = new Map();
    state.casesByChat = new Map();
    state.casesByHash = new Map();
    state.casesByMember = new Map();
    state.members = new Map();
    state.notes = new Map();
    state.joinTokens = new Map();
  },
  plant: plantCase,
  routes: [...itemRoutes, ...memberRoutes, ...settingRoutes, ...noteRoutes],
  commands: { 'POST /control/cases': makeCase },
};
