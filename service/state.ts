/**
 * All that the service remembers. Each area declares its own part:
 * `declare module '../state' { interface State { tags: Tag[] } }`, and fills it in its `seed`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the areas fill it
export interface State {}
