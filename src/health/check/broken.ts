/** For the tests: a rule that a check proves, and a wrong version of it. */
export interface BrokenRule {
  check: string;
  /** What is wrong with that version. */
  fault: string;
  /** The module's namespace, and what it exports. */
  module: object;
  rule: string;
  wrong: unknown;
}

/** A constant's type allows only its one value, but a wrong one has to differ. */
type Any<T> = T extends number ? number : T extends string ? string : T;

/** A row of the table "each rule broken once": each row must turn its check red. */
export const broken = <M extends object, K extends keyof M & string>(
  check: string,
  fault: string,
  module: M,
  rule: K,
  wrong: Any<M[K]>,
): BrokenRule => ({ check, fault, module, rule, wrong });
