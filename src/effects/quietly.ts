/** What the action answers, or nothing where it fails: a lost effect must never stop the game. */
export const quietly = <Result>(action: () => Result): Result | undefined => {
  try {
    return action();
  } catch {
    return undefined;
  }
};
