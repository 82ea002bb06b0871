import type { Page, WebSocketRoute } from 'playwright-core';

/** Lets a test come between the pages of this one's context, once they are loaded anew, and the database. */
export const takeSockets = async (
  page: Page,
  take: (socket: WebSocketRoute) => unknown,
): Promise<void> => {
  const context = page.context();
  // Only the test tool's own sockets need this. Chrome has it since 126.
  await context.addInitScript(`URL.parse ??= address => new URL(address)`);
  await context.routeWebSocket(/./, take);
};
