import type { Action, UnknownAction } from '@reduxjs/toolkit';
import type { TakeEffect } from 'redux-saga/effects';
import { type SagaGenerator, take } from 'typed-redux-saga';

/** Waits for the first action that passes the test, whatever its type. */
export const takeWhen = <Wanted extends UnknownAction = UnknownAction>(test: (action: Wanted) => boolean) =>
  take(test as unknown as (action: Action) => boolean) as SagaGenerator<Wanted, TakeEffect>;
