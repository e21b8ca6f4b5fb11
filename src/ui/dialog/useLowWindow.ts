import { useWindowHeight } from '@/ui/hooks/sizes';
import { scrollsWhenTooHigh } from '@/ui/motion/webStyles';

/** In points. At a large zoom, a dialog's title and buttons alone may take more than there is. */
const LOW = 400;

/** For the box of a dialog: in a low window all of it scrolls, not only the text. */
export const useLowWindow = () => (useWindowHeight() < LOW ? scrollsWhenTooHigh : undefined);
