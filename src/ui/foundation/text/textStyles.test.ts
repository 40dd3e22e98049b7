import { expect, test } from 'vitest';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { onDevice } from '../../../testing/onDevice';

async function textOn(platform: BuildPlatform) {
  await onDevice(platform);
  return { ...(await import('./textStyles')), ...(await import('./TextType')), ...(await import('./fontManager')) };
}

const { Tizen, Web, PhoneBrowser, Android, IOS } = BuildPlatform;

test.each([
  [Tizen, undefined, 'Body', 26, 38],
  [Web, 'phone', 'Body', 26, 38],
  [PhoneBrowser, undefined, 'Body', 15, 20],
  [PhoneBrowser, 'tablet', 'Body', 18, 24],
  [PhoneBrowser, 'tablet', 'Headline', 18, 25],
  [Tizen, undefined, 'SettingsLabel', 26, 30],
  [PhoneBrowser, undefined, 'SettingsLabel', 18, undefined],
  [Web, undefined, 'ExpiredUserCode', 54, 68],
  [Tizen, undefined, 'ExpiredUserCode', 30, 42],
] as const)('on %s (%s) %s has size %d and line %s', async (platform, webSubtype, name, fontSize, lineHeight) => {
  const { getFontStyle, TextType } = await textOn(platform);
  expect(getFontStyle(TextType[name], { webSubtype })).toMatchObject({ fontSize, lineHeight });
});

test('only the whole style has alignment, direction and a trimmed line', async () => {
  const { getFontStyle, getTextStyle, TextType } = await textOn(Tizen);
  const plain = { fontFamily: "'FiraSans-Regular', sans-serif", fontSize: 26, letterSpacing: 0 };
  expect(getTextStyle({ textType: TextType.Subhead })).toStrictEqual(plain);
  expect(getFontStyle(TextType.Subhead, { trimLine: true, direction: 'rtl' })).toEqual({
    ...plain,
    lineHeight: 26,
    textAlign: 'left',
    direction: 'rtl',
  });
});

test.each([
  [Android, 'LTRFont-ExtraBold', 13],
  [IOS, 'FiraSans-Bold', 1],
])('%s knows the extra-bold face as %s', async (platform, face, minWidth) => {
  const { getFontStyle, getMinTextWidth, TextType } = await textOn(platform);
  expect([getFontStyle(TextType.TitleBold).fontFamily, getMinTextWidth(TextType.Callout)]).toEqual([face, minWidth]);
});

test('Hebrew alone takes the other family, and only a change is announced', async () => {
  const { fontManager, FontManagerEvent, getFontStyle, TextType } = await textOn(IOS);
  const faces: string[] = [];
  fontManager.on(
    FontManagerEvent.FontFamilyChanged,
    () => void faces.push(getFontStyle(TextType.MediaTileTitle).fontFamily),
  );
  for (const language of ['en', 'he', 'he', 'ar', 'he-IL']) fontManager.setFontFamily(language);
  expect(faces).toEqual(['Rubik-Bold', 'FiraSans-Bold']);
});

test('no two text types share a value', async () => {
  const values = Object.values((await textOn(Tizen)).TextType);
  expect(new Set(values).size).toBe(values.length);
});
