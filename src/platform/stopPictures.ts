/** Stops the pictures that are still on their way, so that they don't hold up the next page. Returns what goes on with them. */
export function stopPictures(page: HTMLElement): () => void {
  const stopped = [...page.querySelectorAll('img')]
    .filter(({ complete }) => !complete)
    .map((picture) => ({ picture, address: picture.getAttribute('src') }))
  for (const { picture } of stopped) picture.removeAttribute('src')
  return () => {
    for (const { picture, address } of stopped) {
      if (address && !picture.hasAttribute('src')) picture.setAttribute('src', address)
    }
  }
}

/** Asks again for the pictures that didn't come. */
export function fetchLostPictures(page: HTMLElement) {
  for (const picture of page.querySelectorAll('img')) {
    const address = picture.getAttribute('src')
    if (address && picture.complete && !picture.naturalWidth) picture.setAttribute('src', address)
  }
}
