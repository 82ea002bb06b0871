/** Picture link -> object link of its cut-out, or null where there is none. Kept for the page's life. */
export const cutoutCache = new Map<string, string | null>();
