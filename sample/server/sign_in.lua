-- Daily sign-in rewards, and gifts for redemption codes.

local round = 30 -- days; there are two rounds with different rewards
local not_yet, ready, round_complete = 0, 1, 2 -- whether the player can collect a reward

-- The day whose reward comes next, from 1 to 60. After the last reward of a round, it only advances on the next day: until then,
-- the client shows the completed round.
local place = 2
local state = ready
local next_at -- when the next reward can be collected; nil if one is ready
on_newcomer(function() place = 1 end)

function game.SIGNINFO()
    local seconds = next_at and math.max(0, next_at - now()) or 0
    return { code = 0, signInInfo = { signInPos = place, signInStatus = state, timeSec = seconds } }
end
on_enter("SIGNINFO")

function game.RECEIVELOGINAWARD()
    if state ~= ready then return refuse() end
    local gift = tables.Signin[place]
    add_item(gift.ItemId, gift.Number)
    next_at = now() + rest_of_day()
    if place % round == 0 then
        state = round_complete
    else
        state = not_yet
        place = place + 1
    end
    push("SIGNINFO", game.SIGNINFO())
    return { code = 0, itemId = gift.ItemId, itemNum = gift.Number }
end

every_second(function()
    if not next_at or next_at > now() then return end
    if state == round_complete then place = place % (2 * round) + 1 end -- after the second round, the first one begins again
    state = ready
    next_at = nil
    push("SIGNINFO", game.SIGNINFO())
end)

-- ---- Redemption codes
local sent, unknown, used = 8600018, 8600019, 8600020 -- ids of the texts that the player sees
local gifts = { -- by code; false for a used one
    LANTERN = { { DIAMONDS, 300 }, { GREAT_SCROLL, 2 } },
    BRIDGE = { { GOLD, 100000 } },
}

function game.REDEEM(msg)
    local code = msg.redeemcode:upper()
    local gift = gifts[code]
    if not gift then return { code = gift == false and used or unknown } end
    gifts[code] = false
    send_letter("Well found!", "Not everybody reads what is written on lanterns.", "The Lamplighter", gift)
    return { code = sent }
end
