/** The toolkit's native core offers this; the script engine of the phones has no source of randomness. */
const { expo } = globalThis as unknown as { expo: { uuidv4(): string } };

/** A random identifier (version 4). */
export const createUuid = (): string => expo.uuidv4();
