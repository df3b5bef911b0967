import { ref } from 'vue'

/** The list of groups opens on the tab that was used last. */
export const lastGroupTab = ref<'all' | 'chosen'>('all')
