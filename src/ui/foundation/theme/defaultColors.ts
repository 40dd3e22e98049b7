import { getColorPaletteFromObject } from './palette';

/** The product's palette without the brand. It is told by its differences, so that a start loads only the one in force. */
export const [defaultColors] = getColorPaletteFromObject({
  icons: '#FFFFFF',
  gradient1: { start: '#5A00FF', stop: '#8C70EC' },
  gradient2: { start: '#1B1764', stop: '#141318' },
  background4: '#1A1754',
  background5: '#171536',
  background6: '#2C2748',
  base1: '#5856D6',
  menu: { base: '#5856D6', background: '#5856D6' },
  tile: { background: { selected: '#FFFFFF' } },
  userAvatar: { background: { placeholder: 'rgba(255, 255, 255, 0.2)' } },
  channelTile: { iconContainerBackground: '#1F2224', channelIcon: { lcn: { selected: '#0CB072' } } },
  button: {
    primary: { background: { focused: '#FFFFFF', selected: '#5A00FF', special: '#5856D6' } },
    secondary: { background: { focused: '#FFFFFF' } },
    tertiary: { background: { focused: '#5856D6' } },
    quaternary: { background: { focused: { start: '#5A00FF', stop: '#8C70EC' } } },
  },
  channelIcon: { background: '#5856D6' },
  popup: { background: { top: '#131031', bottom: '#393252' } },
  epg: { focused: '#5856D6', timebar: { past: '#FFFFFF', future: '#FFFFFF' } },
  toggleSwitch: { active: '#5856D6', notActive: '#3D3B58' },
});
