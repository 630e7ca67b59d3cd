// Settings of this installation, read when the page opens. Edit this file beside index.html;
// the app needs no new build.
window.__env = Object.assign(window.__env || {}, {
  // For what stands around the app, which doesn't read these four itself. The server says when an idle user is signed out.
  enableInsight: true,
  insightKey: '',
  login: '',
  timeOut: 3600000,
  // The card processor's public key for its test environment.
  creditCardDevPublicKey: '',
  googleTagManagerKey: '',
  links: {
    facebook: 'https://facebook.example/biscova',
    instagram: 'https://instagram.example/biscova',
    youtube: 'https://youtube.example/biscova',
    flickr: 'https://flickr.example/biscova',
    cookieSite: 'https://cookies.wrenfold.example',
    cookieProgram: 'https://cookies.wrenfold.example/about',
    mainSite: 'https://wrenfold.example',
    boothLocator: 'https://cookies.wrenfold.example/booths',
    makerSite: 'https://biscova.example',
    creditSite: 'https://studio.example',
    helpPicture: 'https://biscova.example/help.png',
    // Where people open the app in a browser; empty: the server's own address.
    webApp: '',
    // What the public pages refer to.
    makerContact: 'https://biscova.example/contact',
    salesPledge: 'https://wrenfold.example/online-sales-pledge',
    safetyPledge: 'https://wrenfold.example/online-safety-pledge',
    childrensPrivacyLaw: 'https://www.ftc.gov/coppa',
  },
  // What shared posts are tagged with: single words, without "#".
  hashtags: { organisation: 'wrenfold', maker: 'biscova', cookies: 'wrenfoldcookies' },
  contact: {
    address: 'Biscova, 1 Baker Lane, Wrenfold',
    phone: '(555) 555-0100',
    email: 'help@biscova.example',
    maker: 'Biscova',
    legalName: 'Biscova Software, Inc.',
    postalAddress: '1 Baker Lane\nWrenfold, MT 59011\nUnited States of America',
  },
})
