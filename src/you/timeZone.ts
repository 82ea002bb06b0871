/** Minutes east of UTC, here and now: the server has no other way of knowing when it is night. */
export const timeZone = (): number => -new Date().getTimezoneOffset();
