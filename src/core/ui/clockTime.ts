let format: Intl.DateTimeFormat | undefined;

/** Hours and minutes, as people here write them. Making the format takes long, so it waits until it is needed. */
export const clockTime = (time: number): string => {
  format ??= new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' });
  return format.format(time);
};
