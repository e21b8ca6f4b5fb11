/** Under which name the steps are kept that somebody does to a case, and to a note. */
export const stepsOfCase = (uuid?: string | null) => `case ${uuid}`;
export const stepsOfNote = (uuid?: string | null) => `note ${uuid}`;
