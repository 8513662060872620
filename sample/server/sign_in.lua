-- Daily sign-in rewards, and gifts for redemption codes.

local round = 30 -- days; there are two rounds
local not_yet, waits, complete = 0, 1, 2 -- `waits`: the reward can be collected; `complete`: it was the last one of the round
local place = 2 -- the current day, from 1 to 60
local state = waits -- of the current day's reward
local next_at -- when the next reward can be collected; nil while one waits
on_newcomer(function() place = 1 end)

function game.SIGNINFO()
    local seconds = next_at and math.max(0, next_at - now()) or 0
    return { code = 0, signInInfo = { signInPos = place, signInStatus = state, timeSec = seconds } }
end
on_enter("SIGNINFO")

function game.RECEIVELOGINAWARD()
    if state ~= waits then return refuse() end
    local gift = tables.Signin[place]
    add_item(gift.ItemId, gift.Number)
    state = place % round == 0 and complete or not_yet
    next_at = now() + rest_of_day()
    if state == not_yet then place = place + 1 end
    push("SIGNINFO", game.SIGNINFO())
    return { code = 0, itemId = gift.ItemId, itemNum = gift.Number }
end

every_second(function()
    if not next_at or next_at > now() then return end
    if state == complete then place = place % (2 * round) + 1 end
    state = waits
    next_at = nil
    push("SIGNINFO", game.SIGNINFO())
end)

-- ---- Redemption codes
local sent, unknown, used = 8600018, 8600019, 8600020 -- ids of the texts that the player sees
local gifts = { -- by code; false once it was used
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
