/** A user's id, or "AI " and a machine's id. */
export type Author = number | `AI ${number}`;

interface WrittenFinding {
  text: string;
  /** Lines that stand indented below it. */
  details?: string[];
  /** Names of files in `seed/media`. */
  files?: string[];
}

export interface WrittenAnswer {
  by: Author;
  /** The likeliest first. */
  terms: string[];
  reason?: string;
  /** How many findings were revealed at the end; all of them unless it says otherwise. */
  findingsSeen?: number;
}

export interface WrittenQuestion {
  title: string;
  /** With these it is answered by ticking, without them by a ranked list of terms. */
  options?: string[];
  /** Answered in a reply of one's own words, to the synthesis where there is one. */
  isFreeText?: boolean;
  askForRationale?: boolean;
  /** Of a training case: the terms that count as right, the creator's own first. */
  accepted?: string[];
  answers?: WrittenAnswer[];
  teachingPoints?: { text: string; files?: string[] }[];
  synthesis?: string;
}

export interface WrittenMessage {
  by: Author;
  text: string;
  files?: string[];
  reactions?: [userId: number, emoji: string][];
  replies?: WrittenMessage[];
}

/** A case as one would tell it. Each area of the service makes its own records of it, in its `plant`. */
export interface WrittenCase {
  title: string;
  /** Training cases teach the community, community cases ask it, and a discussion is a chat among its members. */
  type: 'TC' | 'CC' | 'D';
  /** Published ("PUB"), approved ("APPR") and closed ("CL") cases are public, and so are open ("O") ones but for discussions; all others are their members' alone. */
  status: string;
  daysAgo: number;
  creatorId: number;
  isAnonymous?: boolean;
  /** Besides the creator, and besides those who answered: they are solvers. */
  members?: [userId: number, role: string][];
  specialties?: string[];
  findings?: WrittenFinding[];
  questions?: WrittenQuestion[];
  /** The oldest first. */
  talk?: WrittenMessage[];
  /** The creator has paid this many experts, each with the offer's amount. */
  panelSize?: number;
  /** What a solver gains, and in how many seconds. Without it the market's usual offer holds. */
  offer?: { amount: number; timeToFulfill?: number };
  /** The title of the pack in which it stands. */
  pack?: string;
  /** A case of the daily training programme, for the day on which it was published. */
  isDaily?: boolean;
  givesCme?: boolean;
}
