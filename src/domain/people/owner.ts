/** The one account that owns the app. Its rights are granted by the server; the page only shows what fits. */
export const OWNER_NAME = 'Ostrand';

export const SUSPENDED = `Account suspended. Contact ${OWNER_NAME}.`;
