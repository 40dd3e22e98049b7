import { useEffect, useState } from 'react';

/** Width by height; 0 for a picture that can't be had. Never rejects. */
export function getImageAspectRatio(uri?: string): Promise<{ readonly uri?: string; readonly ratio: number }> {
  return new Promise((resolve) => {
    if (!uri) {
      resolve({ uri, ratio: 0 });
      return;
    }
    const image = new Image();
    image.onload = image.onerror = () => {
      const { naturalWidth, naturalHeight } = image;
      resolve({ uri, ratio: naturalHeight > 0 ? naturalWidth / naturalHeight : 0 });
    };
    image.src = uri;
  });
}

/** 0 until it is known. After a change of address the former ratio stays until the new one is there. */
export function useImageAspectRatio(uri?: string): number {
  const [ratio, setRatio] = useState(0);
  useEffect(() => {
    let isCurrent = true;
    void getImageAspectRatio(uri).then((answer) => isCurrent && setRatio(answer.ratio));
    return () => {
      isCurrent = false;
    };
  }, [uri]);
  return ratio;
}

export function useFixedHeightImage(height: number, uri?: string): { width: number; ratio: number } {
  const ratio = useImageAspectRatio(uri);
  return { width: Math.round(ratio * height), ratio };
}
