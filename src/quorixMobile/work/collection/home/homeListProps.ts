export interface HomeListProps {
  options?: { pageSize?: number | string }
}
