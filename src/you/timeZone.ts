/** Minutes east of UTC, here and now: the server has no other way to know when it is night. */
export const timeZone = (): number => -new Date().getTimezoneOffset();
