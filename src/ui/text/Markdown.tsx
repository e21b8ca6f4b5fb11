/*
 * Turns Markdown into HTML, then into the app's own tags, and draws the segments cut from those.
 */
import { useMemo } from 'react';
import { getHtmlFromMarkdown, replaceSupportedHtmlWithXml } from '@/models/markup/markdown';
import { drawSegments, type Surroundings } from './drawSegments';
import { segmentsOfMessage } from './segments';

interface Props {
  message: string;
  around: Surroundings;
}

export const Markdown = ({ message, around }: Props) => {
  // Only another message is converted again; new surroundings just redraw the markup kept here.
  const markup = useMemo(
    () => replaceSupportedHtmlWithXml({ htmlString: getHtmlFromMarkdown({ markdown: message }) }),
    [message],
  );
  return drawSegments(segmentsOfMessage(markup), around);
};
