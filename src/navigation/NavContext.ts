import { createContext } from 'react';

export interface BarDetails {
  /** In layout points; unset until the bar has been laid out. */
  height?: number;
}

interface NavContextValue {
  headerDetails: BarDetails;
  setHeaderDetails(details: BarDetails): void;
  tabBarDetails: BarDetails;
  setTabBarDetails(details: BarDetails): void;
}

/** How much room the header and the tab bar take, told by them to whoever must stay clear of them. */
export const NavContext = createContext<NavContextValue | null>(null);
