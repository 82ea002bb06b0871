/** Whether the database's access rules refused, and not the connection. */
export const isPermissionDenied = (error: unknown): boolean => {
  const { code = '', message = '' } = (error ?? {}) as { code?: unknown; message?: unknown };
  return /permission[ _]denied/i.test(`${code} ${message}`);
};
