/** The user's standing in the market. No service tells it yet. */
interface MembershipState {
  impact: number | null;
}

declare module '@/runtime/store/state' {
  interface AppState {
    MEMBERSHIP?: MembershipState;
  }
}

export const INITIAL_STATE: MembershipState = { impact: null };

export const membershipReducer = (state = INITIAL_STATE): MembershipState => state;
