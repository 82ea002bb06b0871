import type { Plugin } from 'vite';

const POLLING = [
  ['[BrowserPollConnection, WebSocketConnection]', '[WebSocketConnection]'],
  ['BrowserPollConnection.forceDisallow();', ''],
] as const;

/**
 * The database's client brings a second way to connect, which the app forbids before it ever connects. Once nothing
 * mentions it, the bundler leaves it out. In a version that reads differently, it only stays in.
 */
export const socketsAlone = (): Plugin => ({
  name: 'sockets-alone',
  apply: 'build',
  transform: {
    filter: { id: /@firebase\/database\/dist\/index\.esm\.js$/ },
    handler: code => POLLING.reduce((text, [from, to]) => text.replace(from, to), code),
  },
});
