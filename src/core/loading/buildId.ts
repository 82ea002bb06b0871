/** The id of the running build, from its page; the server's `/version.json` has that of the one served now. */
export const BUILD_ID: string =
  globalThis.document?.querySelector<HTMLMetaElement>('meta[name=build]')?.content || 'dev';
