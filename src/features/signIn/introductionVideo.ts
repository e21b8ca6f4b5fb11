/** What the media screen is given to play the video of the welcome pages. */
export const introductionVideo = (address: string) => ({
  mediaUrls: [address],
  showImageModalDownloadButton: false,
  addAuth: false,
});
