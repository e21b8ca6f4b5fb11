/** By their names; null removes one. */
export type Texts = Readonly<Record<string, string | null>>;

/** An encrypted store: small entries answer at once, large ones a moment later. */
export interface Vault {
  read(key: string): string | null | undefined;
  write(key: string, text: string): void;
  remove(key: string): void;
  readLarge(key: string): Promise<string | null | undefined>;
  /** What belongs together goes in one call: all of it is kept, or nothing. */
  writeLarge(texts: Texts): Promise<void>;
  /** Removes everything and takes a new key; what is written after the call is kept. */
  clear(): Promise<void>;
  /** Leaves the entries to another tab: not even a write under way reaches them any more. */
  close?(): void;
  /** Nothing in it outlives the app. */
  isFleeting?: true;
}

export const writeEach = (texts: Texts, { write, remove }: Pick<Vault, 'write' | 'remove'>) => {
  for (const [key, text] of Object.entries(texts))
    if (text === null) remove(key);
    else write(key, text);
};

/** For the moments before the real store is open, and for places that offer none. */
export const createMemoryVault = (): Vault => {
  const entries = new Map<string, string>();
  const read = (key: string) => entries.get(key);
  const write = (key: string, text: string) => {
    entries.set(key, text);
  };
  const remove = (key: string) => {
    entries.delete(key);
  };
  return {
    read,
    write,
    remove,
    readLarge: async (key) => read(key),
    writeLarge: async (texts) => writeEach(texts, { write, remove }),
    clear: async () => entries.clear(),
    isFleeting: true,
  };
};
