/** A person's name as it is compared: its letters a to z alone. Empty for a name in another script. */
export const nameKey = (name: unknown): string =>
  String(name ?? '')
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z]/g, '');
