import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { version } from './package.json';

export default defineConfig({
  // Televisions load the application from a folder of their own choosing.
  base: './',
  plugins: [react()],
  define: {
    // react-native-web stops an animation through `global`; without it a repeating key blanks the application.
    global: 'window',
    'import.meta.env.VITE_APP_VERSION': JSON.stringify(version),
  },
  resolve: {
    alias: { 'react-native': 'react-native-web' },
    extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
  },
  build: {
    // The engine of the televisions of 2020. This lowers syntax only; built-ins are the business of index.html.
    target: 'chrome68',
  },
});
