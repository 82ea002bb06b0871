import { askOpenly, type ServerAnswer, type ServerCall } from '../line/serverCall';
import { idTokenOnDemand, isTokenOutOfReach } from './idToken';

export * from '../line/serverCall';

/** Asks an endpoint of the app's server on behalf of whoever is signed in. Never rejects. */
export const askServer = async (path: string, call: ServerCall = {}): Promise<ServerAnswer> => {
  const { getToken = idTokenOnDemand } = call;
  const answer = await askOpenly(path, { ...call, getToken });
  const hadNoToken = answer.status === 401 && !answer.body && getToken === idTokenOnDemand;
  return hadNoToken && (await isTokenOutOfReach()) ? { ...answer, status: 0 } : answer;
};
