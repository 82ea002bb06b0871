/** The file as a picture, or null when this browser can't show it. */
export const openPicture = async (file: Blob): Promise<HTMLImageElement | null> => {
  const link = URL.createObjectURL(file);
  const picture = new Image();
  try {
    await new Promise((loaded, failed) => {
      picture.onload = loaded;
      picture.onerror = failed;
      picture.src = link;
    });
    // A drawing without a size of its own can't be put on a canvas.
    return picture.naturalWidth ? picture : null;
  } catch {
    return null;
  } finally {
    setTimeout(() => URL.revokeObjectURL(link));
  }
};
