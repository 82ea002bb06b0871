import { clamp } from '../../domain/base/clamp';
import type { Size } from '../canvas';

/** How a picture lies in the frame that is saved. Lengths are in pixels of the frame. */

export const STUDIO_FRAME = { w: 360, h: 450 };
export type Frame = typeof STUDIO_FRAME;

export interface Crop {
  /** 1 just covers the frame. */
  zoom: number;
  /** From -1 to 1: which part of the picture is in the middle of the frame. */
  offX: number;
  offY: number;
  /** Clockwise. */
  quarterTurns: number;
  isMirrored: boolean;
}

export const WHOLE: Crop = { zoom: 1, offX: 0, offY: 0, quarterTurns: 0, isMirrored: false };
/** A turn takes one tap. To find the right part of the picture takes longer. */
export const isMoved = (crop: Crop, from: Crop): boolean =>
  crop.zoom !== from.zoom || crop.offX !== from.offX || crop.offY !== from.offY;

/** What the controls allow. */
export const ZOOM = { min: 0.4, max: 4, step: 0.02 };
const DRAWN_ZOOM = [0.25, 6] as const;

interface Layout {
  iw: number;
  ih: number;
  zoom: number;
  offX: number;
  offY: number;
  outW?: number;
  outH?: number;
}

const coverScale = ({ width, height }: Size, { w, h }: Frame): number =>
  Math.max(w / width, h / height);

/** One side of the picture in the frame: which part of it is seen, and where. */
const cropSide = (length: number, offset: number, out: number, scale: number) => {
  const start = length / 2 + (clamp(offset, -1, 1) * length) / 2 - out / scale / 2;
  const from = Math.max(0, start);
  const to = Math.min(length, start + out / scale);
  return { from, seen: to - from, at: (from - start) * scale, drawn: (to - from) * scale };
};

/** What is drawn, and where, or null if no part of the picture is in the frame. */
export const cropGeometry = ({
  iw,
  ih,
  zoom,
  offX,
  offY,
  outW = STUDIO_FRAME.w,
  outH = STUDIO_FRAME.h,
}: Layout) => {
  const cover = coverScale({ width: iw, height: ih }, { w: outW, h: outH });
  const scale = cover * clamp(zoom || 1, ...DRAWN_ZOOM);
  const x = cropSide(iw, offX, outW, scale);
  const y = cropSide(ih, offY, outH, scale);
  if (x.seen <= 0 || y.seen <= 0) return null;
  return {
    sx: x.from,
    sy: y.from,
    sw: x.seen,
    sh: y.seen,
    dx: x.at,
    dy: y.at,
    dw: x.drawn,
    dh: y.drawn,
  };
};

export interface Point {
  x: number;
  y: number;
}

/** The crop after fingers have moved the picture from one point of the frame to another, and spread by `growth`. */
export const moveCrop = (
  crop: Crop,
  picture: Size,
  frame: Frame,
  { from, to, growth = 1 }: { from: Point; to: Point; growth?: number },
): Crop => {
  const zoom = clamp(crop.zoom * growth, ZOOM.min, ZOOM.max);
  const cover = coverScale(picture, frame);
  const side = (length: number, offset: number, out: number, start: number, end: number) => {
    const held = (offset * length) / 2 + (start - out / 2) / (cover * crop.zoom);
    const middle = held - (end - out / 2) / (cover * zoom);
    return clamp((middle * 2) / length, -1, 1);
  };
  return {
    ...crop,
    zoom,
    offX: side(picture.width, crop.offX, frame.w, from.x, to.x),
    offY: side(picture.height, crop.offY, frame.h, from.y, to.y),
  };
};

/** The scale at which the largest zoom still shows every pixel. A drawing has no pixels, and is sharp at any size. */
export const workingScale = (picture: Size, frame: Frame, isDrawing = false): number =>
  Math.min(isDrawing ? Number.POSITIVE_INFINITY : 1, ZOOM.max * coverScale(picture, frame));
