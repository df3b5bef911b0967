import type { Place } from '../core/access'
import type { Database } from '../core/database'
import type { User } from '../core/family'

interface Site {
  place: Place
  people: User[]
}

/** The project departments with their people; the first one is where most happens. */
export function sampleSites(db: Database): Site[] {
  const places = db.all<Place>('select company_id, id as project_id from projects order by id')
  return places.map((place) => ({
    place,
    people: db.all<User>(
      `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
       where m.project_id = ? order by m.id`,
      place.project_id,
    ),
  }))
}
