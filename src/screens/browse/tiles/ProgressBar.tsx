export function ProgressBar({ progress }: { readonly progress: number }) {
  return (
    <div className="progress-bar">
      <div style={{ width: `${Math.round(progress * 100)}%` }} />
    </div>
  );
}
