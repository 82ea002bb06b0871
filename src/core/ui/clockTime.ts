let format: Intl.DateTimeFormat | undefined;

/** Hours and minutes, as they are written here. The format is made for the first who needs it: it takes long. */
export const clockTime = (time: number): string => {
  format ??= new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' });
  return format.format(time);
};
