import { createAction } from '@reduxjs/toolkit';

const form = (about: string, fields: object) => ({ payload: { about, fields } });

export const formKept = createAction('FORMS:KEPT', form);
/** For a form that was sent or given up. Does nothing where it has been filled in otherwise since. */
export const formEnded = createAction('FORMS:ENDED', form);
