/** Under which names the steps are kept that somebody does to a case, its notes and its chats. */
export const stepsOfCase = (uuid?: string | null) => `case ${uuid}`;
export const stepsOfNote = (uuid?: string | null) => `note ${uuid}`;
export const stepsOfChat = (uuid?: string | null) => `chat ${uuid}`;
