export enum Namespaces {
  Translation = 'translation',
}
