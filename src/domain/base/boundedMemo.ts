/**
 * Remembers the answers of a pure function by its text argument. When more than `limit` are held, all go
 * before the next one is kept, so a memo never grows without end.
 */
export const boundedMemo = <T>(limit: number, compute: (text: string) => T) => {
  const answers = new Map<string, T>();
  return (text: string): T => {
    const known = answers.get(text);
    if (known !== undefined) return known;
    const answer = compute(text);
    if (answers.size > limit) answers.clear();
    answers.set(text, answer);
    return answer;
  };
};
