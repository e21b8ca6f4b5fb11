/** Also what the indentation of replies is measured by. */
export const CHAT_ITEM_AGENT_PHOTO_SIZE = 32;
export const CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE = 16;
/** Replies are indented no further than leaves them this. */
export const MIN_CHAT_ITEM_WIDTH = 200;
export const TOUCHABLE_ACTIVE_OPACITY = 0.7;
/** Of the photos and icons of a quoted item. */
export const PARENT_RENDER_SIZE_SCALE = 0.62;
