/** Identity of the running build; the server's `/version.json` names the one that it serves now. */
export const BUILD_ID: string = import.meta.env.VITE_BUILD_ID || 'dev';
