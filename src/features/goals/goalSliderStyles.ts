/** The card's inset on each side, beyond that of the screen. */
export const GOAL_CARD_PADDING = 8;
export const STAR_THUMB_SIZE = 28;

/** The look of the track, on the card as in the dialog. */
export const goalSliderStyles = {
  trackStyle: { height: 13, borderRadius: 15 },
  minimumTrackStyle: { height: 17, borderRadius: 15 },
  graduationStyle: { width: 6, height: 6, borderRadius: 3 },
};
