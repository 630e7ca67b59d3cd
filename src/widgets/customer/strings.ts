/**
 * Labels of a customer's contact fields in English and Spanish; both languages hold the same keys,
 * so a new label has to be added to each.
 */
export const strings = {
  EN: {
    first_name: 'First Name',
    last_name: 'Last Name',
    email: 'Email Address',
    phone: 'Phone Number',
    language: 'Language',
    english: 'English',
    spanish: 'Spanish',
    optional: 'Optional Information',
  },
  ES: {
    first_name: 'Nombre de pila',
    last_name: 'Apellido',
    email: 'Dirección de correo electrónico',
    phone: 'Número de teléfono',
    language: 'Idioma',
    english: 'Inglés',
    spanish: 'Español',
    optional: 'Información opcional',
  },
}
