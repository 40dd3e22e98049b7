export const cms = {
  home: 'Home',
  mainMenu: 'Main menu',
};
