/** Time runs from left to right in every language. */
export function ProgressBar({ progress }: { readonly progress: number }) {
  return (
    <div className="progress-bar" dir="ltr">
      <div style={{ width: `${Math.round(progress * 100)}%` }} />
    </div>
  );
}
