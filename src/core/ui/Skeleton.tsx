interface Props {
  /** Heights in pixels, one for each block: the shape of what is coming. */
  blocks: readonly number[];
  label?: string;
}

/** Grey blocks in the shape of what is being loaded. */
export function Skeleton({ blocks, label = 'Loading' }: Props) {
  return (
    <div role="status" aria-busy="true" aria-label={label} class="skeletons">
      {blocks.map((height, place) => (
        <div key={place} class="skeleton" style={{ height: `${height}px` }} />
      ))}
    </div>
  );
}
