/** Books whose lists offer to sort by number and subject. */
export const sortable = { copied: { ext4: '编号', ext5: '主题' } }
