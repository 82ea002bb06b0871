import { useReducer } from 'preact/hooks';

/** Draws the component anew, for what it shows besides its properties and state: a clock, or a ref. */
export const useRedraw = (): (() => void) => useReducer<number, void>(times => times + 1, 0)[1];
