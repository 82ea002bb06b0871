/** What the server says about a sign-in when the client renews its token or asks whose it is. */

/** With these words the server ends a sign-in. */
const OVER = /^(?:TOKEN_EXPIRED|INVALID_REFRESH_TOKEN|USER_DISABLED|USER_NOT_FOUND)\b/;

let isOver = false;

/** Whether the server has said that the sign-in is over. */
export const wasEnded = (): boolean => isOver;

/**
 * The client forgets its person at whatever is not a good word. A server that is busy or down, or a hotel's page in
 * its place, must therefore look to it like no answer: for that it waits.
 */
export const heedServer = async (answer: Response): Promise<Response> => {
  const { access_token, users, error } = await answer.clone().json();
  isOver = OVER.test(error?.message);
  if (isOver || access_token || users) return answer;
  throw new Error(`No word on the sign-in: ${answer.status}`);
};
