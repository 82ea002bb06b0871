/** The part of a name that is printed on a shirt, or a surname to compare by. */
export const lastWord = (text?: string | null): string => text?.trim().split(/\s+/).at(-1) ?? '';
