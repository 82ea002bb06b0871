/** Plain values, and values from other devices, which may be anything. */

/**
 * A deep copy of a plain record; as in JSON, what is undefined is left out. The platform's own copy
 * takes many times as long, which every command of a table would feel.
 */
export const copyPlain = <Value>(value: Value): Value => {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(copyPlain) as Value;
  const copy: Record<string, unknown> = {};
  for (const key in value) {
    if (value[key] !== undefined) copy[key] = copyPlain(value[key]);
  }
  return copy as Value;
};

export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** 0 for whatever is no number. */
export const wholeNumber = (value: unknown): number => Math.trunc(Number(textOf(value))) || 0;

export const isKeyOf = <Table extends object>(table: Table, key: unknown): key is keyof Table =>
  typeof key === 'string' && Object.hasOwn(table, key);
