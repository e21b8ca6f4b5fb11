/** Whether the app can show pages of others within itself. */
export const showsForeignPages = true;
