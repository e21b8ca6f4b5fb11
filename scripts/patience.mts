/** In ms, for a machine that is busy with other things. What is waited for comes at once on any other. */
export const PATIENCE = 30_000;
