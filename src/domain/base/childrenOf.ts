/** A node's children by key. Dense number keys come back from the database as a list with holes. */
export const childrenOf = (node: unknown): [key: string, child: unknown][] =>
  Object.entries(typeof node === 'object' && node !== null ? node : {}).filter(
    ([, child]) => child !== null && child !== undefined,
  );

/** The children that `readChild` makes something of. */
export const readChildren = <T>(
  node: unknown,
  readChild: (value: unknown) => T | null,
): Record<string, T> =>
  Object.fromEntries(
    childrenOf(node).flatMap(([key, value]) => {
      const child = readChild(value);
      return child === null ? [] : [[key, child]];
    }),
  );
