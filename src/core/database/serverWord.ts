/** What the server says about a sign-in when the client renews its token or asks whose it is. */

/** The words with which the server ends a sign-in. */
const OVER = /^(?:TOKEN_EXPIRED|INVALID_REFRESH_TOKEN|USER_DISABLED|USER_NOT_FOUND)\b/;

let isOver = false;

/** Whether the server has said that the sign-in is over. */
export const wasEnded = (): boolean => isOver;

/**
 * The client signs its person out at any answer that isn't a clear yes. A server that is busy or down, or a hotel's
 * login page in its place, must therefore look like no answer at all: then the client waits.
 */
export const heedServer = async (answer: Response): Promise<Response> => {
  const { access_token, users, error } = await answer.clone().json();
  isOver = OVER.test(error?.message);
  if (isOver || access_token || users) return answer;
  throw new Error(`No word on the sign-in: ${answer.status}`);
};
