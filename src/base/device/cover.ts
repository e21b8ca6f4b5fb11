/** Where somebody wants to go who pressed before the app was there. */
export interface Wish {
  name: string;
  params?: object;
}

// Only browsers fetch the app in parts; elsewhere all of it is there when the system's launch screen goes.
export const isCovered = () => false;
export const onCoverChange = (_listener: () => void) => () => undefined;
export const raiseCover = () => undefined;
export const lowerCover = async () => undefined;
export const dropCover = async () => undefined;
export const leaveCover = async (_open: (wish: Wish) => Promise<void>) => undefined;
export const makeWish = (_wish?: Wish) => undefined;
export const keepPress = (_name?: string) => undefined;
export const keepPage = (_page: number) => undefined;
export const takePage = () => 0;
