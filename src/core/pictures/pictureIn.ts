/** In px of the screen. Without a height, the picture keeps its shape. */
export interface PictureSize {
  width: number;
  height?: number;
}

type Cut = (link: string, size: PictureSize) => string;

let cut: Cut = link => link;

/** For a server that can crop and resize its pictures: how to ask for that. */
export const setPictureCut = (rule: Cut): void => {
  cut = rule;
};

/** The link to the middle part of a picture, in the size in which it is shown. Other servers send all of it. */
export const pictureIn = (link: string, size: PictureSize): string => cut(link, size);
