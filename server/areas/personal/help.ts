/*
 * Offers help articles to read and takes feedback. The articles come from a constant in the code,
 * grouped by category, and need no signed-in user, while feedback is stored in a table with its
 * sender and also printed for whoever runs the service.
 */
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { isLonger } from '../../core/lengths'
import { done, refuse } from '../../core/reply'
import { helpCategories } from './texts/help'

const LONGEST_FEEDBACK = 200
const MOST_PICTURES = 5

/**
 * The categories flattened once, so that an article is found by its id alone.
 */
const articles = helpCategories.flatMap(({ list }) => list)

/** Help to read, and what users write back. */
export const helpFamily: Family = {
  tables: `
    create table if not exists feedback (
      id integer primary key,
      user_id integer not null references users on delete cascade,
      -- 1 Android, 2 iOS, 5 another
      type integer not null,
      content text not null,
      -- Stored addresses, joined by commas.
      images text not null default '',
      created_at integer not null default (unixepoch())
    );
  `,

  openOperations: {
    // Strips each article to id and title; the rest of it comes from getArticleDetail.
    getH5HelpArticleList: () =>
      helpCategories.map((category) => ({
        ...category,
        list: category.list.map(({ id, title }) => ({ id, title })),
      })),

    getArticleDetail: ({ params }) =>
      articles.find(({ id }) => id === params.id('id')) ?? refuse('文章不存在'),
  },

  operations: {
    getUserFeedback: ({ service, db, params, user }) => {
      const content = params.required('cont', '请填写意见')
      if (isLonger(content, LONGEST_FEEDBACK)) refuse(`意见不能超过${LONGEST_FEEDBACK}个字`)
      const images = params.text('images')
      // An empty string splits into one part, so no pictures pass as well; six addresses have five
      // commas and are refused.
      if (images.split(',').length > MOST_PICTURES) refuse(`最多上传${MOST_PICTURES}张图片`)
      db.run(
        'insert into feedback (id, user_id, type, content, images) values (?, ?, ?, ?, ?)',
        nextId(db),
        user.id,
        params.number('type'),
        content,
        images,
      )
      // JSON.stringify escapes line breaks, which keeps a feedback of several lines on one console
      // line. trim drops the space left when there are no pictures.
      service.print(`意见反馈 ${user.username} ${user.mobile} ${JSON.stringify(content)} ${images}`.trim())
      return done('提交成功，感谢您的反馈')
    },
  },
}
