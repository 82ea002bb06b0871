export { canSay } from './book';
