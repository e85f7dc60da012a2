/** The tables of texts. The sign-in needs only the first ones, the others follow with the game. */
export const firstTables = ['gameMsg', 'gameUI', 'gamePrivacy'];
export const textTables = [...firstTables, 'gameObj', 'gameDrama', 'gameGuide', 'adve', 'cartoon'];
