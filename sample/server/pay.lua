-- Payments end at the order: nothing in the sample world takes money.

local orders = 0

function game.GET_PAYINFO(msg)
    orders = orders + 1
    return { code = 0, goodsid = msg.goodsid, payinfo = "order-" .. orders, paytype = msg.paytype, sum = 6.99, payid = orders }
end
function game.PAYINFOSTATE(msg)
    push("PAYBACK", { code = msg.state == "1" and 1 or 2 })
end
