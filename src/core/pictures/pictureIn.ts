/** In px of the screen. Without a height, the picture keeps its shape. */
export interface PictureSize {
  width: number;
  height?: number;
}

type Cut = (link: string, size: PictureSize) => string;

let cut: Cut = link => link;

/** For a server that cuts its pictures to size: how it is asked to. */
export const setPictureCut = (rule: Cut): void => {
  cut = rule;
};

/** As much of a picture as is shown, from its middle. Other servers send the whole. */
export const pictureIn = (link: string, size: PictureSize): string => cut(link, size);
