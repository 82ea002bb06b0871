let isNew = false;

/** Whether what the sign-in client stores now is a new sign-in, and not one that it has renewed. */
export const isSigningIn = (): boolean => isNew;

/** For a new sign-in: it is kept, whatever has become of the last one. */
export const keepNew = async <T>(signIn: () => Promise<T>): Promise<T> => {
  isNew = true;
  try {
    return await signIn();
  } finally {
    isNew = false;
  }
};
