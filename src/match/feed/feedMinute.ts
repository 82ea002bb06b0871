const MINUTE = /(\d{1,3})\s*['’]?\s*(?:\+\s*(\d{1,2}))?/;

/** A minute as a source writes it: "67'", "45'+2'", "90 + 4". */
export const parseFeedMinute = (text: unknown): { min: number; extra: number } | null => {
  const found = MINUTE.exec(String(text ?? ''));
  return found && { min: Number(found[1]), extra: Number(found[2] ?? 0) };
};
