/*
 * Keeps two groups of settings, one for handling the hand and one for access, each as a single
 * JSON text on the device. A shared helper reads the text once, checks it against the rules and
 * holds the result in memory. The getters read that memory, while set checks a value, changes the
 * memory and writes the whole group back.
 */
import { type KeyValueStore, readRecord, writeText } from '../../../../core/device/deviceStorage';

/** Settings that are stored together. What can't be read, or isn't allowed, gets its start value. */

export const HAND_ORDERS = ['auto', 'size', 'manual'] as const;
const PLAYS = ['tap', 'select', 'drag'] as const;
/** How much bigger each text size makes the tiles. */
const SIZES = { normal: 1, large: 1.25, xl: 1.5 } as const;

export type HandOrder = (typeof HAND_ORDERS)[number];
export type PlayBy = (typeof PLAYS)[number];
export type TextSize = keyof typeof SIZES;

/** Each field: its start value first, then what else it may be. */
type Rules<Fields> = { readonly [Name in keyof Fields]: readonly Fields[Name][] };

const createRecord = <Fields extends object>(
  key: string,
  rules: Rules<Fields>,
  storage?: KeyValueStore | null,
) => {
  const stored = readRecord(key, storage) ?? {};
  const names = Object.keys(rules) as (keyof Fields & string)[];
  const values = Object.fromEntries(
    names.map(name => {
      const allowed: readonly unknown[] = rules[name];
      // Compared without conversion: a stored 0 is no boolean, so "askopen":0 reads as true, its
      // start value. A missing field is undefined and goes the same way.
      return [name, allowed.includes(stored[name]) ? stored[name] : allowed[0]];
    }),
  ) as Fields;

  return {
    values,
    set<Name extends keyof Fields & string>(name: Name, value: Fields[Name]): void {
      // With a plain lookup, inherited names such as "toString" would pass for fields.
      if (!Object.hasOwn(rules, name)) return;
      const allowed = rules[name];
      // A switch takes any value by its truth, so 0 sets it to false. Other fields need an exact
      // match, and a refused value is neither kept nor written.
      const next = typeof allowed[0] === 'boolean' ? (Boolean(value) as Fields[Name]) : value;
      if (!allowed.includes(next)) return;
      // The object itself has to change, as the getters hold on to it; a new one would leave them
      // with old values.
      values[name] = next;
      writeText(key, JSON.stringify(values), storage);
    },
  };
};

/**
 * The first entry is the start value, so the order alone makes a switch begin as on.
 */
const ON_FIRST = [true, false];
const OFF_FIRST = [false, true];

interface Controls {
  order: HandOrder;
  play: PlayBy;
  magnify: boolean;
  askopen: boolean;
}

/** How the hand is sorted and played. */
export const createControls = (storage?: KeyValueStore | null) => {
  const { values, set } = createRecord<Controls>(
    'domino.ctrl',
    { order: HAND_ORDERS, play: PLAYS, magnify: ON_FIRST, askopen: ON_FIRST },
    storage,
  );
  return {
    get order() {
      return values.order;
    },
    get play() {
      return values.play;
    },
    get magnify() {
      return values.magnify;
    },
    get askopen() {
      return values.askopen;
    },
    // A copy, because set checks against PLAYS itself and a caller could otherwise change what is
    // allowed.
    plays: () => [...PLAYS],
    set,
  };
};

interface Access {
  cb: boolean;
  lefty: boolean;
  /**
   * Starts as "normal" only because that is the first key of SIZES.
   */
  size: TextSize;
  last: boolean;
}

/** What makes the table easier to see and to reach. */
export const createAccess = (storage?: KeyValueStore | null) => {
  const { values, set } = createRecord<Access>(
    'domino.acc',
    {
      cb: OFF_FIRST,
      lefty: OFF_FIRST,
      size: Object.keys(SIZES) as TextSize[],
      last: ON_FIRST,
    },
    storage,
  );
  return {
    get cb() {
      return values.cb;
    },
    get lefty() {
      return values.lefty;
    },
    get size() {
      return values.size;
    },
    get last() {
      return values.last;
    },
    sizes: () => Object.keys(SIZES) as TextSize[],
    k: (): number => SIZES[values.size],
    set,
    /** The style sheet gives these classes their effect. */
    apply({ classList }: Element) {
      // The second argument adds or removes the class, so apply can be repeated after any change.
      // The normal size has no class.
      classList.toggle('acc-cb', values.cb);
      classList.toggle('acc-left', values.lefty);
      classList.toggle('acc-lg', values.size === 'large');
      classList.toggle('acc-xl', values.size === 'xl');
      // The other way round: the class stands for the setting being off.
      classList.toggle('acc-nolast', !values.last);
    },
  };
};

export const ctrl = createControls();
export const acc = createAccess();
