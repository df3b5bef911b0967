/*
 * Serves articles that come from the sendings in the code, while the database keeps only who has
 * read which. Both operations build their lists through articlesOf, which adds the user's read
 * marks. Opening an article stores its mark.
 */
import type { TeamArticle } from '../../../src/service/types/message'
import type { Call, Family } from '../../core/family'
import { pageOf } from '../../core/paging'
import { refuse } from '../../core/reply'
import { sendings } from './teamArticles'

/** The news from the makers of the app. */
export const teamNewsFamily: Family = {
  tables: `
    create table if not exists read_articles (
      user_id integer not null references users on delete cascade,
      article_id integer not null,
      primary key (user_id, article_id)
    ) without rowid;
  `,
  operations: {
    getMsgManageList: (call) => {
      // Every sending is built, each with its own query for the read marks, before the page is cut
      // out.
      const groups = sendings.map(({ id, sent }) => ({ id, send_time: sent, list: articlesOf(call, id) }))
      return pageOf(groups, call.params)
    },
    msgMessageDetail: (call) => {
      // The list is read before the mark is stored, so an article opened for the first time still
      // comes back with is_read 0, and with 1 the next time. An unknown msg_id gives an empty list
      // and is refused like an unknown article.
      const list = articlesOf(call, call.params.id('msg_id'))
      const article = list.find(({ id }) => id === call.params.id('article_id')) ?? refuse('该文章不存在')
      // Opening an article again meets the primary key and is ignored. The sending isn't part of
      // that key, so article ids must be unique across all sendings.
      call.db.run(
        'insert or ignore into read_articles (user_id, article_id) values (?, ?)',
        call.user.id,
        Number(article.id),
      )
      // The page of an article shows nothing but this.
      return { list: list.map((one) => ({ ...one, content: `<h3>${one.title}</h3>${one.content}` })) }
    },
  },
}

function articlesOf({ db, user }: Call, sending: number): TeamArticle[] {
  const read = db
    .all<{ article_id: number }>('select article_id from read_articles where user_id = ?', user.id)
    .map(({ article_id }) => article_id)
  // An unknown sending falls back to an empty object, and so to no articles.
  const { articles = [] } = sendings.find(({ id }) => id === sending) ?? {}
  return articles.map((article) => ({
    ...article,
    msg_id: sending,
    image: '',
    is_read: read.includes(article.id) ? 1 : 0,
  }))
}
