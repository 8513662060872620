-- Players' comments on each type of hero, newest first and in pages. The player can write one comment per day in total.

local boards = {} -- the comments by type of hero
local commented = false -- whether the player has written a comment today
local names = { "Juno", "Mira", "Orrin", "Sable", "Tamsin", "Wren", "Corin", "Isolde" }
local praise = {
    "Carried me through the whole second chapter.", "Try the moonlight set on this one!", "Never leaves my team.",
    "Looks harmless. Is not.", "I kept the fragments for a month and regret nothing.", "Needs a good healer nearby.",
}

local function board_of(tabId)
    if boards[tabId] then return boards[tabId] end
    local board = { heroTabId = tabId, heroLikeNum = tabId % 97, isOwnLiked = false, comments = {} }
    local count = tabId % 2 == 1 and 26 or 0 -- some heroes have no comments yet
    for id = 1, count do
        local days_ago = count + 1 - id
        board.comments[id] = {
            commentId = id, content = praise[id % #praise + 1], time = date(now() - days_ago * 86400),
            playerName = names[id % #names + 1], playerLevel = tostring(20 + id), playerHeadIconId = hero_of_camp(id + 1),
            likeNum = id * 7 % 40, isOwnLiked = false,
        }
    end
    boards[tabId] = board
    return board
end

every_day(function()
    commented = false
    push("HEROCOMMENTSTATERESET", {})
end)

local function page(board, below) -- returns the comments with lower ids than `below`
    local list = {}
    for id = math.min(below - 1, #board.comments), 1, -1 do
        list[#list + 1] = board.comments[id]
        if #list == config.herocommentpagecount then break end
    end
    local last = list[#list]
    return {
        code = 0, heroTabId = board.heroTabId, heroLikeNum = board.heroLikeNum, isOwnLiked = board.isOwnLiked,
        isTodayCommented = commented, isDataFull = not last or last.commentId == 1, commentDataList = list,
    }
end

function game.HEROCOMMENTTITLE(msg) return page(board_of(msg.heroTabId), math.maxinteger) end
function game.HEROCOMMENTPAGE(msg) return page(board_of(msg.heroTabId), msg.commentId) end

function game.HEROCOMMENTADD(msg)
    if commented then return refuse(1225206) end -- only one comment per day is allowed
    commented = true
    local board = board_of(msg.heroTabId)
    board.comments[#board.comments + 1] = {
        commentId = #board.comments + 1, content = msg.commentContent, time = date(now()),
        playerName = player.name, playerLevel = tostring(player.level), playerHeadIconId = player.headid,
        likeNum = 0, isOwnLiked = false,
    }
    push("HEROCOMMENTTITLE", game.HEROCOMMENTTITLE(msg)) -- the first page begins with the new comment
    return copy(gains { [DIAMONDS] = 5 }, { giveAward = true })
end

function game.HEROLIKE(msg)
    local board = board_of(msg.heroTabId)
    if board.isOwnLiked then return refuse(1225204) end -- the player has liked the hero before
    board.isOwnLiked = true
    board.heroLikeNum = board.heroLikeNum + 1
    return { code = 0, heroTabId = board.heroTabId, heroLikeNum = board.heroLikeNum, isOwnLiked = true }
end

function game.HEROCOMMENTLIKE(msg)
    local comment = board_of(msg.heroTabId).comments[msg.commentId]
    if not comment or comment.isOwnLiked then return refuse(1225211) end -- the player has liked the comment before
    comment.isOwnLiked = true
    comment.likeNum = comment.likeNum + 1
    return { code = 0, heroTabId = msg.heroTabId, commentId = comment.commentId, likeNum = comment.likeNum, isOwnLiked = true }
end
