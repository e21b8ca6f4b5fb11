import { ItemOrder } from './ItemOrder';
import type { ItemOrderProps } from './itemOrderProps';

/** The order form as a bottom card of the workspace. */
export const ItemOrderPrompt = (props: ItemOrderProps) => <ItemOrder {...props} />;
