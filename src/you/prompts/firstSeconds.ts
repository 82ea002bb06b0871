/** Nobody is asked anything in the first seconds. */
export const FIRST_SECONDS_MS = 4000;
