/*
 * Builds a row of application tiles for the wall, with the sizes the wall needs to lay it out.
 * Whether there are labels is settled once for the row and used twice: for its height and for each
 * tile. A tile shows the name below its picture or, if there are no labels, on a cover in place of
 * a picture it lacks.
 */
import type { NativeApplication } from '../../platform/nativeSystem';
import { laterDimensions } from '../../ui/foundation/laterDimensions';
import { TextType } from '../../ui/foundation/text/TextType';
import { getLineHeight } from '../../ui/foundation/text/textStyles';
import type { Row } from '../../ui/kit/rows/Row';
import { FadingPicture } from '../browse/tiles/FadingPicture';
import { RowTitle } from '../browse/tiles/RowTitle';
import { TileCover } from '../browse/tiles/TileCover';
import { getRowHeight, swimlaneHeaderHeight, tileDimensions } from '../browse/tiles/tileDimensions';
import { getItemWidth, PlainTile } from '../pages/rows/PlainTile';
import './applicationRow.css';

const frameSize = laterDimensions.pictures.application;
/**
 * The line of text and the gap above it. It is added to the row's height just when there are
 * labels, so it has to match what the tile really shows.
 */
const labelHeight = tileDimensions.descriptionMargin + getLineHeight(TextType.TileTitle);

interface ApplicationRowOptions {
  readonly id: string;
  readonly title: string;
  readonly items: readonly NativeApplication[];
  /** Below each picture. */
  readonly hasLabels: boolean;
  onPress(application: NativeApplication): void;
}

export function createApplicationRow({
  id,
  title,
  items,
  hasLabels,
  onPress,
}: ApplicationRowOptions): Row<NativeApplication> {
  return {
    id,
    items,
    label: title,
    header: <RowTitle>{title}</RowTitle>,
    headerHeight: swimlaneHeaderHeight,
    height: getRowHeight(frameSize.height + (hasLabels ? labelHeight : 0)),
    itemWidth: getItemWidth(frameSize),
    frameSize,
    // The place is the key, so React can keep a tile and give it another application when the
    // order changes.
    renderItem: (application, index) => (
      <ApplicationTile key={index} index={index} application={application} hasLabel={hasLabels} />
    ),
    // A new request may bring new objects for the same applications, so they are compared by
    // package name. By identity, the focus could not follow an application to its new place.
    isSameItem: (application, other) => application.packageName === other.packageName,
    onPress,
  };
}

interface ApplicationTileProps {
  readonly index: number;
  readonly application: NativeApplication;
  readonly hasLabel: boolean;
}

function ApplicationTile({ index, application, hasLabel }: ApplicationTileProps) {
  const { label, banner, icon } = application;
  // The banner goes first. An empty text counts as missing, so the icon gets its turn then too.
  const picture = banner || icon;
  // False without labels, which shows nothing. The cover below depends on the opposite, so the
  // name is not written twice on a tile.
  const texts = hasLabel && (
    <div className="tile-title one-line" dir="auto">
      {label}
    </div>
  );
  return (
    <PlainTile index={index} frameSize={frameSize} title={label} texts={texts}>
      <FadingPicture
        url={picture && `data:image/png;base64,${picture}`}
        className="tile-picture application-picture"
        fallback={!hasLabel && <TileCover title={label} />}
      />
    </PlainTile>
  );
}
