/** A browser reads no messages; the simulated device plays them. */
export const watchTextMessages = () => () => {};
