/** For the tests: a rule that a check proves, and a wrong version of it. */
export interface BrokenRule {
  check: string;
  /** What is wrong with it. */
  fault: string;
  /** The module's namespace, and what it exports. */
  module: object;
  rule: string;
  wrong: unknown;
}

/** A constant's type is its one value; a wrong one is another. */
type Any<T> = T extends number ? number : T extends string ? string : T;

/** A row of the table "each rule broken once": every one turns its check red. */
export const broken = <M extends object, K extends keyof M & string>(
  check: string,
  fault: string,
  module: M,
  rule: K,
  wrong: Any<M[K]>,
): BrokenRule => ({ check, fault, module, rule, wrong });
