import './tileCover.css';

/** Like that of a book without a picture. */
export function TileCover({ title }: { readonly title: string }) {
  return (
    <div className="tile-cover" dir="auto">
      {title}
    </div>
  );
}
