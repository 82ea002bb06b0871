import { useReducer } from 'preact/hooks';

/** Redraws the component, for when it shows more than its properties and state: a clock, or a ref. */
export const useRedraw = (): (() => void) => useReducer<number, void>(times => times + 1, 0)[1];
