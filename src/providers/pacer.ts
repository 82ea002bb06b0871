/** Far below what a person feels. */
const BUSY_MS = 6;

/** Gives way to whatever else waits. A timer would do it too, but browsers hold repeated ones back by 4 ms. */
const pause = (): Promise<void> =>
  new Promise(done => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      done();
    };
    port2.postMessage(null);
  });

/** Lets the page draw whenever the work since the last pause has taken a while. */
export const createPacer = () => {
  let since = Date.now();
  const rest = async (): Promise<void> => {
    await pause();
    since = Date.now();
  };
  return {
    rest,
    run: async (pieces: Iterable<void>): Promise<void> => {
      for (const _ of pieces) {
        if (Date.now() - since >= BUSY_MS) await rest();
      }
    },
  };
};
