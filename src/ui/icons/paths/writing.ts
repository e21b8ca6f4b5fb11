import { box, circle, type Drawings } from './drawing';

/** The toolbars of the composer and the note editor. */
export const writingDrawings = {
  BOLD: { lines: 'M7 4.5h5.5a3.7 3.7 0 0 1 0 7.5H7zM7 12h6.5a3.7 3.7 0 0 1 0 7.5H7z', strokeWidth: 2.75 },
  ITALIC: { lines: 'M10 4.5h8M6 19.5h8M14.5 4.5l-5 15' },
  UNDERLINE: { lines: 'M7 3.5v7a5 5 0 0 0 10 0v-7M5 20.5h14' },
  STRIKETHROUGH: {
    lines:
      'M16.8 7.5c-.6-1.9-2.4-3-4.8-3-2.7 0-4.7 1.4-4.7 3.7 0 1.7 1.1 2.9 3 3.8M3.5 12h17M7 16.3c.6 2 2.5 3.2 5 3.2 2.9 0 5-1.5 5-3.9 0-1.5-.7-2.6-2-3.6',
  },
  LIST_BULLET: {
    lines: 'M9.5 5.5H21M9.5 12H21M9.5 18.5H21',
    dots: circle(4.2, 5.5, 1.75) + circle(4.2, 12, 1.75) + circle(4.2, 18.5, 1.75),
  },
  LIST_CHECKBOX: { lines: 'M12 6.5h9M12 17.5h9M3 6.5L5 8.5 8.5 4.5M3 17.5l2 2 3.5-4' },
  LIST_NUMBER: {
    lines: 'M11 6.5h10M11 17.5h10',
    thinLines: 'M3.5 5.2L5.5 4v6M3.3 15.5c.2-1 1-1.6 2-1.6 1.1 0 1.9.7 1.9 1.7 0 1.7-3.9 2.7-3.9 4.6h4',
  },
  INDENT: { lines: 'M3.5 5h17M12 12h8.5M3.5 19h17M4 9l3.5 3L4 15' },
  DEDENT: { lines: 'M3.5 5h17M12 12h8.5M3.5 19h17M7.5 9L4 12l3.5 3' },
  DISMISS_KEYBOARD: {
    lines: `${box(2, 3, 20, 12, 2.5)}M9 11.3h6M8.5 18.5l3.5 3 3.5-3`,
    dots: [6.5, 10.2, 13.8, 17.5].map((x) => circle(x, 7.2, 1.1)).join(''),
  },
  COMMAND: {
    lines:
      'M9 9h6v6H9zM9 9V6a3 3 0 1 0-3 3zM15 9h3a3 3 0 1 0-3-3zM15 15v3a3 3 0 1 0 3-3zM9 15H6a3 3 0 1 0 3 3z',
  },
} satisfies Drawings;
