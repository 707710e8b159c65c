import { formatDateByMoment } from '@/common/time/formatTime'
import { useShownTarget } from '../useTargetDetail'

export function useTimeShortener(): (time?: string) => string {
  const { shortensTimes } = useShownTarget().kind
  return (time = '') => (shortensTimes ? formatDateByMoment(time, 'yyyy-MM-dd HH:mm') : time)
}
