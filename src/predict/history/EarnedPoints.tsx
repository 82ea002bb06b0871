import type { PointsBreakdown } from '../../domain/picks/pointsWhy';

/** How a right pick came to its points, line by line. */
export function EarnedPoints({ why, id }: { why: PointsBreakdown; id: string }) {
  const { lines, mult, total } = why;
  return (
    <ul class="earned" id={id}>
      {lines.map(({ key, label, pts }) => (
        <li key={key}>
          {label}: <span>+{pts}</span>
        </li>
      ))}
      {mult && (
        <li>
          {mult.label}: <span>×{mult.factor}</span>
        </li>
      )}
      <li class="earned-total">
        <b>Total {total} PP</b>
      </li>
    </ul>
  );
}
