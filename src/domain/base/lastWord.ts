/** Of a name: what stands on a shirt, or a surname to compare by. */
export const lastWord = (text?: string | null): string => text?.trim().split(/\s+/).at(-1) ?? '';
