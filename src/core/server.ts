import { askOpenly, type ServerAnswer, type ServerCall } from './serverCall';
import { idTokenOnDemand } from './session/idToken';

export * from './serverCall';

/** Asks an endpoint of the app's server in the name of whoever is signed in. Never rejects. */
export const askServer = (path: string, call: ServerCall = {}): Promise<ServerAnswer> =>
  askOpenly(path, { getToken: idTokenOnDemand, ...call });
