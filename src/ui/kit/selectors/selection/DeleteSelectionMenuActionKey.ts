export enum DeleteSelectionMenuActionKey {
  OpenMenu = 'OpenMenu',
  Cancel = 'Cancel',
  SelectAll = 'SelectAll',
  Delete = 'Delete',
}
