/**
 * A cut-out model of 200 bytes in the runtime's file format: one convolution of a single pixel, which keeps
 * what is red. The real one can't be had here.
 */

/** The format is a tree of numbered fields: numbers, and everything else with its length before it. */
type Value = number | string | Uint8Array | Field[];
type Field = readonly [number: number, value: Value];

const varint = (value: number): number[] =>
  value < 128 ? [value] : [(value & 127) | 128, ...varint(value >>> 7)];

const bytesOf = (value: Exclude<Value, number>): number[] =>
  typeof value === 'string'
    ? [...Buffer.from(value)]
    : value instanceof Uint8Array
      ? [...value]
      : value.flatMap(encodeField);

const encodeField = ([number, value]: Field): number[] => {
  if (typeof value === 'number') return [...varint(number << 3), ...varint(value)];
  const bytes = bytesOf(value);
  return [...varint((number << 3) | 2), ...varint(bytes.length), ...bytes];
};

const FLOAT = 1;
const SIDE = 1024;
const floats = (...values: number[]): Uint8Array =>
  new Uint8Array(Float32Array.from(values).buffer);

const weights = (name: string, shape: readonly number[], values: Uint8Array): Field => [
  5,
  [...shape.map((size): Field => [1, size]), [2, FLOAT], [8, name], [9, values]],
];
const picture = (field: number, name: string, channels: number): Field => {
  const sizes = [1, channels, SIDE, SIDE].map((size): Field => [1, [[1, size]]]);
  return [
    field,
    [
      [1, name],
      [
        2,
        [
          [
            1,
            [
              [1, FLOAT],
              [2, sizes],
            ],
          ],
        ],
      ],
    ],
  ];
};

export const KEEPS_RED = Buffer.from(
  (
    [
      [1, 8], // format version
      [8, [[2, 13]]], // operator set
      [
        7,
        [
          [
            1,
            [
              [1, 'input'],
              [1, 'w'],
              [1, 'b'],
              [2, 'output'],
              [4, 'Conv'],
            ],
          ],
          [2, 'keeps red'],
          weights('w', [1, 3, 1, 1], floats(4, -2, -2)),
          weights('b', [1], floats(-1)),
          picture(11, 'input', 3),
          picture(12, 'output', 1),
        ],
      ],
    ] satisfies Field[]
  ).flatMap(encodeField),
);
