export type ArchiveAction = 'add' | 'invite' | 'edit' | 'delete'
