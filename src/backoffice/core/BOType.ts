/** The values of the setting `Environment.BOType`. */
export enum BOType {
  Vrx7 = 'Vrx7',
  Vrx8 = 'Vrx8',
  Vrx8CatalogOnly = 'Vrx8CatalogOnly',
  Pellagon = 'Pellagon',
}
