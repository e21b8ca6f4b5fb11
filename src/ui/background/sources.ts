/** The app's pictures, for any view that takes one. Each is fetched when it is first drawn. */

export { default as SOURCE_IMAGE_AVATAR_BLUE } from './pictures/avatar_blue.png';
export { default as SOURCE_IMAGE_ABSTRACT_BACKGROUND } from './pictures/background_abstract.png';
export { default as SOURCE_IMAGE_ABSTRACT_BACKGROUND_DARKEST } from './pictures/background_abstract_darkest.png';
export { default as SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHT } from './pictures/background_abstract_light.png';
export { default as SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHTEST } from './pictures/background_abstract_lightest.png';
export { default as SOURCE_IMAGE_WELCOME_BACKGROUND_1 } from './pictures/background_welcome_1.png';
export { default as SOURCE_IMAGE_WELCOME_BACKGROUND_2 } from './pictures/background_welcome_2.png';
export { default as SOURCE_IMAGE_WELCOME_BACKGROUND_3 } from './pictures/background_welcome_3.png';
export { default as SOURCE_IMAGE_CREATE_INFORMATION_BACKGROUND } from './pictures/create_information_background.jpg';
export { default as SOURCE_IMAGE_PACK_BANNER } from './pictures/pack_banner.png';
export { default as SOURCE_IMAGE_SYMBOL_GRADIENT } from './pictures/symbol_gradient_2.png';
export { default as SOURCE_IMAGE_THANK_YOU } from './pictures/thank_you.jpg';
export { default as SOURCE_IMAGE_WAITLIST_BACKGROUND } from './pictures/waitlist_background.jpg';
export { default as SOURCE_IMAGE_WELCOME_1 } from './pictures/welcome_1.png';
export { default as SOURCE_IMAGE_WELCOME_2 } from './pictures/welcome_2.png';
export { default as SOURCE_IMAGE_WELCOME_3 } from './pictures/welcome_3.png';
export { default as SOURCE_IMAGE_WELCOME_4 } from './pictures/welcome_4.png';
export { default as SOURCE_IMAGE_WELCOME_5 } from './pictures/welcome_5.png';
