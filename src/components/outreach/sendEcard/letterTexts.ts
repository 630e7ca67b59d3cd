/** What an e-card says. It goes by the customer's language, not by the app's. */
export const letterTexts = {
  EN: {
    heading: 'Create your personal messages',
    salutation: 'Dear <Customer First Name>,',
    email_message_1: 'It\'s Wrenfold cookie time! Are you ready to order your favorite cookies? '
      + 'Every package supports the adventures that my troop and I have all year long.',
    email_message_2: 'The cookie program lets me practice leadership by running my own cookie business, '
      + 'earn money for my experiences and learn skills for life. And all of the proceeds stay local!',
    goal: 'Help me reach my goal of',
    packages: 'packages.',
    proceeds: 'This year, my troop and I are using our cookie earnings to',
    cookie: 'My favorite cookie is',
    donate: 'You can always select “Cookie Share” and the packages sold will be donated to',
    thanks: 'Thank you for supporting Wrenfolds!',
    thanksSent: 'Thank you for supporting local Wrenfolds!',
    video: 'Check out my video!',
    signOff: 'Thank you,  <Girl First Name>',
    include: 'Include',
  },
  ES: {
    heading: 'Cree su mensaje personal',
    salutation: 'Estimado/a <Nombre de pila del cliente>,',
    email_message_1: '¡Llegó la temporada de galletas de Wrenfold! ¿Está listo/a para pedir sus favoritas? '
      + 'Cada paquete apoya las aventuras que mi tropa y yo vivimos durante todo el año.',
    email_message_2: 'El programa de galletas me permite practicar el liderazgo con mi propio negocio, ganar dinero '
      + 'para mis experiencias y aprender habilidades para la vida. ¡Y todas las ganancias se quedan en la comunidad!',
    goal: 'Ayúdeme a alcanzar mi objetivo de',
    packages: 'paquetes.',
    proceeds: 'Este año, mi tropa y yo usaremos las ganancias de las galletas para',
    cookie: 'Mi galleta favorita es',
    donate: 'En cualquier momento, puede seleccionar «Cookie Share» y los paquetes vendidos serán donados a',
    thanks: '¡Gracias por apoyar a Wrenfolds!',
    thanksSent: 'Gracias por apoyar a las Wrenfolds locales!',
    video: '¡Vea mi video!',
    signOff: 'Gracias, <nombre de pila de la Wrenfold>.',
    include: 'Incluir',
  },
}
