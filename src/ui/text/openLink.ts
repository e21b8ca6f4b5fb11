/*
 * Decides where a tapped link leads: to the mail program, to a case within the app, or to a page.
 * `openLink` sorts the addresses it can judge at once; short links must first be followed, which
 * `openShared` does behind a progress bar.
 */
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { openURL } from '@/base/platform';
import { getAllUrlParams } from '@/base/urls';
import { openCase } from '@/navigation/openCase';
import { openPage } from '@/navigation/openPage';
import { kvoActions } from '@/runtime/links/actions';
import {
  findCaseHash,
  findCaseInAddress,
  findOwnCaseHash,
  followShortLink,
  hideJoinToken,
  isShortLink,
} from '@/runtime/links/links';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { storeDispatch } from '@/runtime/store/handles';
import { addressOf, type TextPiece } from './links';

const { URL_LINK } = ITEM_ENTER_METHOD;

const openItem = (hash: string, address: string) => {
  hideJoinToken(address);
  storeDispatch(
    kvoActions.getAndProcessInstructionMessage(hash, URL_LINK, undefined, getAllUrlParams(address)),
  );
};

/**
 * The panel is read once, before the wait, so that the bar is hidden on the same panel that showed
 * it. A target without a case hash is opened as a page.
 */
const openShared = async (address: string) => {
  const panel = getDetailPanel();
  storeDispatch(showProgressBar(panel));
  const target = await followShortLink(address);
  storeDispatch(hideProgressBar(panel));
  const hash = target && findCaseHash(target);
  if (hash) openItem(hash, target);
  // It may lead to a page of others, or to this very app. A browser finds out by itself, but not within the app.
  else if (!target && process.env.EXPO_OS === 'web') openURL(address);
  else openPage({ url: target ?? address });
};

/**
 * The first match wins, from the most specific test to the plain page; e-mail comes first, so a
 * "mailto:" address never reaches the page opener.
 */
export const openLink = (piece: TextPiece): void => {
  const address = addressOf(piece);
  const hash = findOwnCaseHash(address);
  const itemIsrlStr = findCaseInAddress(address);
  if (piece.link === 'email') openURL(address);
  else if (hash) openItem(hash, address);
  else if (itemIsrlStr) openCase({ itemIsrlStr, itemEnterMethod: URL_LINK });
  else if (isShortLink(address)) openShared(address);
  else openPage({ url: address });
};
