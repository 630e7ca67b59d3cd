/**
 * Holds the English texts around pictures; `choosePicture` fills `{value}` with the admitted types
 * or with the limit in megabytes.
 */
export const strings = {
  EN: {
    uploadImage: 'Upload Image',
    edit: 'Edit',
    delete: 'Delete',
    cancel: 'Cancel',
    tooLarge: 'Your image cannot be bigger than {value} MB',
    wrongType: 'Unsupported file type.  Supported file type(s): {value}',
    unreadable: 'This picture can\'t be read.',
    deleteTitle: 'Delete Image',
    deleteMessage: 'Are you sure you want to delete this image?',
  },
}
