/** Identity of the running build, as its page says it; the server's `/version.json` names the one served now. */
export const BUILD_ID: string =
  globalThis.document?.querySelector<HTMLMetaElement>('meta[name=build]')?.content || 'dev';
