import { useEffect, useState } from 'react';
import { Image } from 'react-native';

/** Width by height; 0 for a picture that can't be had. Never rejects. */
export function getImageAspectRatio(uri?: string): Promise<{ readonly uri?: string; readonly ratio: number }> {
  return new Promise((resolve) => {
    const answer = (width: number, height: number) => resolve({ uri, ratio: height > 0 ? width / height : 0 });
    if (uri) Image.getSize(uri, answer, () => answer(0, 0));
    else answer(0, 0);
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
