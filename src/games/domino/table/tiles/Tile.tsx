import type { HTMLAttributes, Ref } from 'preact';
import { useMemo } from 'preact/hooks';
import { TILES } from '../../tiles';
import type { Tile as TileIndex } from '../../types';
import { TilePicture } from './TilePicture';

interface Props extends Omit<HTMLAttributes<HTMLSpanElement>, 'class' | 'ref'> {
  tile: TileIndex;
  upright?: boolean;
  /** Classes beside `dm-tile`. */
  look?: string;
  elementRef?: Ref<HTMLSpanElement>;
}

/** A tile as an object: its picture on ivory and wood. `--tw` is its width. */
export function Tile({ tile, upright, look, elementRef, ...rest }: Props) {
  const picture = useMemo(() => {
    const [a, b] = TILES[tile]!;
    return <TilePicture a={a} b={b} upright={upright} />;
  }, [tile, upright]);
  return (
    <span {...rest} ref={elementRef} class={look ? `dm-tile ${look}` : 'dm-tile'} data-id={tile}>
      {picture}
    </span>
  );
}
