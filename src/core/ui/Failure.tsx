/** What went wrong with the last thing that was done, read out at once. Draws nothing while all is well. */
export function Failure({ text }: { text?: string }) {
  if (!text) return null;
  return (
    <p class="error-text" role="alert">
      {text}
    </p>
  );
}
