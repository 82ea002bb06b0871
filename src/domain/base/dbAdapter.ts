export type Stop = () => void;
export type OnValue = (value: unknown) => void;
export type OnError = (error: unknown) => void;

/** The one road to the tree database. Missing nodes read as null; writing null removes. */
export interface DbAdapter {
  /** `fresh`: past every cache. `patient`: without a deadline, for callers with their own. */
  get(path: string, options?: { fresh?: boolean; patient?: boolean }): Promise<unknown>;
  /**
   * `quiet`: a refusal is not announced to the page. `plain`: one request, whatever is stored there; after a lost
   * connection, nobody knows whether it arrived.
   */
  set(path: string, value: unknown, options?: { quiet?: boolean; plain?: boolean }): Promise<void>;
  createIfAbsent(path: string, value: unknown): Promise<boolean>;
  /** `update` gets the stored value, may run several times, and returns nothing to leave the node as it is. */
  transact(
    path: string,
    update: (current: unknown) => unknown,
  ): Promise<{ committed: boolean; value: unknown }>;
  /** While on, a lost connection leaves false at the path. */
  setPresence(path: string, on: boolean): Promise<void>;
  /**
   * Leaves a value with the server, which writes it when this connection ends. Answers a function that takes it back.
   * Only the adapter of a page has a connection that can end.
   */
  leave?(path: string, value: unknown): Stop;
  subscribe(path: string, onValue: OnValue, onError?: OnError): Stop;
  /** Watches the children with the highest keys. */
  subscribeLast(path: string, count: number, onValue: OnValue, onError?: OnError): Stop;
  /**
   * Watches a large node child by child, so the cost of a change follows the child's size, not the node's.
   * `readChild` turns each child into what `onChildren` gets; null leaves it out.
   */
  subscribeChildren<T>(
    path: string,
    readChild: (value: unknown) => T | null,
    onChildren: (children: Record<string, T>) => void,
    onError?: OnError,
  ): Stop;
  /** Watches a node that the server rewrites with a new `ts`; only a cached adapter has it. */
  subscribeFresh?(path: string, onValue: OnValue, onError?: OnError): Stop;
  /** Server time minus device time, in ms. */
  clockOffset(): number;
  clockReady(waitMs?: number): Promise<number>;
  clockKnown(): boolean;
}
