/** Plain values, and values from other devices, which may be anything. */

/**
 * A deep copy of a plain record; as in JSON, undefined values are left out. The platform's own copy
 * takes many times as long, which would slow down every command of a table.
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

/** 0 for whatever isn't a number. */
export const wholeNumber = (value: unknown): number => Math.trunc(Number(textOf(value))) || 0;

export const isKeyOf = <Table extends object>(table: Table, key: unknown): key is keyof Table =>
  typeof key === 'string' && Object.hasOwn(table, key);
