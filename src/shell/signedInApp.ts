/** What a signed-in page needs at once, fetched as one. */

export { prepareShell } from './Shell';
export { SignedIn } from './SignedIn';
export { startServices } from './startServices';
