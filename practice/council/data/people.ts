/**
 * Three fixed lists of names to put people together from: first names for girls, first names for
 * grown-ups, and last names for both. Accents, apostrophes, hyphens and spaces occur in them, so
 * whatever sorts, searches or prints these names has to cope with more than plain letters.
 */
export const girlNames = [
  'Ada', 'Aaliyah', 'Amélie', 'Anaïs', 'Beatriz', 'Bryn', 'Camila', 'Chloé', 'Clementine', 'D\'Asia', 'Daniela', 'Eilidh',
  'Elif', 'Esther', 'Fatima', 'Freya', 'Giulia', 'Grace', 'Hana', 'Harper', 'Imani', 'Inés', 'Ivy', 'Jada', 'Jo-Ann',
  'June', 'Kaya', 'Keira', 'Leilani', 'Lucía', 'Mae', 'Maeve', 'Mei', 'Naomi', 'Noémie', 'Nova', 'Octavia', 'Olive',
  'Paloma', 'Pia', 'Priya', 'Quinn', 'Renée', 'Rosalind', 'Ruth', 'Saoirse', 'Shanice', 'Siân', 'Sofía', 'Søs', 'Tala',
  'Teagan', 'Thandi', 'Uma', 'Violet', 'Wren', 'Ximena', 'Yara', 'Zahra', 'Zoë',
] as const

/**
 * No name here is also in girlNames, so a first name shows which list it came from.
 */
export const grownUpNames = [
  'Aisha', 'André', 'Barbara', 'Carlos', 'Carmen', 'Colleen', 'Dana', 'Denise', 'Elena', 'Femi', 'Gail', 'Gwen', 'Hector',
  'Helen', 'Ingrid', 'Irene', 'Janelle', 'Joanna', 'José', 'Karen', 'Keisha', 'Laura', 'Lin', 'Marcus', 'María', 'Meera',
  'Monique', 'Nadia', 'Nora', 'Omar', 'Pat', 'Paula', 'Rachel', 'Ravi', 'Rosa', 'Sean', 'Shauna', 'Simone', 'Sven', 'Tess',
  'Theresa', 'Tomás', 'Valerie', 'Wanda', 'Yolanda', 'Yusuf',
] as const

/**
 * Some of these contain spaces, and no first name above does. A full name therefore splits at its
 * first space: at the last one, "Van der Berg" would lose all but "Berg".
 */
export const lastNames = [
  'Abebe', 'Adler', 'Ångström', 'Baptiste', 'Begay', 'Bennett', 'Brooks', 'Castillo', 'Chen', 'D\'Angelo', 'Dabrowski',
  'Delgado', 'Diallo', 'Eriksen', 'Fitzgerald', 'Flores', 'García-López', 'Goldberg', 'Haddad', 'Hansen', 'Hayes', 'Ito',
  'Jackson', 'Kaur', 'Kealoha', 'Keller', 'Kim', 'Kowalski', 'Lindqvist', 'Mbeki', 'McAllister', 'Morales', 'Müller',
  'Nakamura', 'Nguyen', 'Núñez', 'O\'Brien', 'O\'Leary', 'Okafor', 'Ortiz', 'Park', 'Patel', 'Peña', 'Quist', 'Ramírez',
  'Reyes', 'Rossi', 'Santos', 'Schmidt', 'Shah', 'Singh', 'St. Clair', 'Tran', 'Vance', 'Van der Berg', 'Walker', 'Whitefeather',
  'Williams', 'Yilmaz', 'Zimmerman',
] as const
