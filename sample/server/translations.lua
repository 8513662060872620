-- Translations of the servers' texts, except for those written by simulated players. A text is looked up by its English version
-- from the other files, with # in place of each number. A text without a translation is sent in English.

local words = { -- English, simplified and traditional Chinese, Vietnamese
    -- The activities
    { "Lantern feast", "灯会", "燈會", "Lễ hội đèn lồng" },
    { "The city hangs out its lanterns. Take part, and take something home.", "全城张灯结彩，参加就有收获。", "全城張燈結綵，參加就有收穫。", "Cả thành treo đèn. Hãy tham gia và mang quà về nhà." },
    { "Win fights in the arena", "在竞技场获胜", "在競技場獲勝", "Thắng ở đấu trường" },
    { "Summon heroes", "召唤英雄", "召喚英雄", "Triệu hồi anh hùng" },
    { "Send hearts to friends", "给好友送爱心", "給好友送愛心", "Tặng tim cho bạn bè" },
    { "Check in during the feast", "灯会期间签到", "燈會期間簽到", "Điểm danh trong lễ hội" },
    { "Clear floors of the tower", "通关高塔楼层", "通關高塔樓層", "Vượt các tầng tháp" },
    { "Before it is gone", "限时抢购", "限時搶購", "Kẻo lỡ" },
    { "Whoever comes late finds an empty stall.", "来晚了就卖光了。", "來晚了就賣光了。", "Đến muộn là hết hàng." },
    { "Growing up", "成长礼包", "成長禮包", "Quà trưởng thành" },
    { "For those who have come this far.", "送给一路走到这里的你。", "送給一路走到這裡的你。", "Dành cho ai đã đi được đến đây." },
    { "Trader's cart", "商人的货车", "商人的貨車", "Xe hàng" },
    { "There are only a few of each.", "每样数量有限。", "每樣數量有限。", "Mỗi món chỉ có vài phần." },
    { "Diamond market", "钻石集市", "鑽石市集", "Chợ kim cương" },
    { "Good things for diamonds, the best for good customers.", "用钻石换好货，最好的留给贵客。", "用鑽石換好貨，最好的留給貴客。", "Hàng tốt đổi bằng kim cương, món tốt nhất dành cho khách quý." },
    { "Week of fusion", "合成周", "合成週", "Tuần dung hợp" },
    { "Fuse heroes and be paid for it.", "合成英雄，领取奖励。", "合成英雄，領取獎勵。", "Dung hợp anh hùng để nhận thưởng." },
    { "Fuse a five-star hero", "合成五星英雄", "合成五星英雄", "Dung hợp anh hùng 5 sao" },
    { "Fuse a six-star hero", "合成六星英雄", "合成六星英雄", "Dung hợp anh hùng 6 sao" },
    { "Heralds' call", "英雄集结", "英雄集結", "Lời gọi anh hùng" },
    { "Call these heroes while the heralds are in town.", "活动期间召唤指定英雄，领取奖励。", "活動期間召喚指定英雄，領取獎勵。", "Triệu hồi những anh hùng này trong thời gian sự kiện." },
    { "Monthly fair", "每月市集", "每月市集", "Hội chợ tháng" },
    { "New stalls each month.", "每月都有新货。", "每月都有新貨。", "Mỗi tháng đều có hàng mới." },
    { "Coin collector", "硬币收藏家", "硬幣收藏家", "Người sưu tầm xu" },
    { "Pays for lucky coins, and asks no questions.", "高价收购幸运币，从不问来历。", "高價收購幸運幣，從不問來歷。", "Mua đồng xu may mắn và không bao giờ hỏi nguồn gốc." },
    { "Swap meet", "交换集会", "交換集會", "Hội trao đổi" },
    { "Heroes who long for another life leave gifts behind.", "想换一种活法的英雄，会留下礼物。", "想換一種活法的英雄，會留下禮物。", "Anh hùng muốn sống đời khác sẽ để lại quà." },
    { "Old iron", "旧装备回收", "舊裝備回收", "Sắt vụn" },
    { "The smith melts down what you have outgrown.", "铁匠把你用不上的装备熔掉重铸。", "鐵匠把你用不上的裝備熔掉重鑄。", "Thợ rèn nấu lại trang bị bạn không còn dùng." },

    -- The first seven days. The client appends a number, so the texts end with a space in languages that need one
    { "Win campaign fights ", "战役获胜", "戰役獲勝", "Thắng trận chiến dịch " },
    { "Level up heroes ", "提升英雄等级", "提升英雄等級", "Nâng cấp anh hùng " },
    { "Summon heroes ", "召唤英雄", "召喚英雄", "Triệu hồi anh hùng " },
    { "Forge equipment ", "锻造装备", "鍛造裝備", "Rèn trang bị " },
    { "Fight in the arena ", "参加竞技场战斗", "參加競技場戰鬥", "Đấu ở đấu trường " },
    { "Own five-star heroes ", "拥有五星英雄", "擁有五星英雄", "Có anh hùng 5 sao " },
    { "Raise the grade of heroes ", "提升英雄品阶", "提升英雄品階", "Thăng bậc anh hùng " },
    { "Release heroes ", "分解英雄", "分解英雄", "Phân giải anh hùng " },
    { "Climb tower floors ", "攀登高塔层数", "攀登高塔層數", "Leo tầng tháp " },
    { "Send heroes out from the tavern ", "派英雄完成酒馆任务", "派英雄完成酒館任務", "Cử anh hùng đi từ quán rượu " },
    { "Improve a crystal ", "强化水晶", "強化水晶", "Nâng cấp pha lê " },
    { "Win fights in the arena ", "在竞技场获胜", "在競技場獲勝", "Thắng ở đấu trường " },
    { "Win challenges ", "挑战获胜", "挑戰獲勝", "Thắng thử thách " },
    { "Own a seven-star hero ", "拥有七星英雄", "擁有七星英雄", "Có anh hùng 7 sao " },
    { "Come to the city on day # ", "第#天登录", "第#天登入", "Đăng nhập ngày # " },
    { "Reach level # ", "达到#级", "達到#級", "Đạt cấp # " },
    { "A summoner's parcel", "召唤礼包", "召喚禮包", "Gói triệu hồi" },
    { "A trainer's parcel", "培养礼包", "培養禮包", "Gói huấn luyện" },

    -- Rewards for payments
    { "Spend ¥#", "充值#元", "儲值#元", "Nạp ¥#" },
    { "Spend on three days", "累计充值三天", "累計儲值三天", "Nạp trong ba ngày" },

    -- Letters and their senders
    { "The Council", "议会", "議會", "Hội đồng" },
    { "The Innkeeper", "酒馆老板", "酒館老闆", "Chủ quán" },
    { "The Lamplighter", "点灯人", "點燈人", "Người thắp đèn" },
    { "The islanders", "岛民", "島民", "Dân đảo" },
    { "Welcome!", "欢迎！", "歡迎！", "Chào mừng!" },
    { "The gates of the city stand open to you. Take this for the road ahead, and look after your heroes.", "城门为你敞开。带上这些路上用，好好照顾你的英雄。", "城門為你敞開。帶上這些路上用，好好照顧你的英雄。", "Cổng thành rộng mở đón bạn. Hãy mang theo những thứ này và chăm sóc anh hùng của mình." },
    { "A hero has asked for you", "有位英雄在找你", "有位英雄在找你", "Có anh hùng tìm bạn" },
    { "[heroid] was seen at the tavern, asking who leads the bravest team in town.", "有人在酒馆看到[heroid]，正在打听城里最勇敢的队伍由谁带领。", "有人在酒館看到[heroid]，正在打聽城裡最勇敢的隊伍由誰帶領。", "Có người thấy [heroid] ở quán rượu, hỏi ai dẫn dắt đội dũng cảm nhất thành." },
    { "Repairs", "维修完成", "維修完成", "Sửa chữa" },
    { "The bridge is whole again. Thank you for your patience.", "桥已经修好了，感谢你的耐心等待。", "橋已經修好了，感謝你的耐心等待。", "Cây cầu đã sửa xong. Cảm ơn bạn đã kiên nhẫn." },
    { "Well done! This is for you.", "干得好！这是给你的。", "幹得好！這是給你的。", "Làm tốt lắm! Phần này là của bạn." },
    { "You are one of us now. Welcome!", "你已经是我们的一员了，欢迎！", "你已經是我們的一員了，歡迎！", "Giờ bạn đã là người của bang. Chào mừng!" },
    { "The guild's boss has fallen", "公会首领已被击败", "公會首領已被擊敗", "Trùm bang hội đã gục" },
    { "Place # among all who fought it is yours, and so was the last blow.", "你在所有参战者中排名第#，最后一击也是你的。", "你在所有參戰者中排名第#，最後一擊也是你的。", "Bạn xếp thứ # trong số người tham chiến, và đòn kết liễu là của bạn." },
    { "The isle is free", "海岛解放了", "海島解放了", "Hòn đảo đã tự do" },
    { "This is what its boss has guarded.", "这是首领守护的宝物。", "這是首領守護的寶物。", "Đây là thứ trùm đảo đã canh giữ." },
    { "The boss has fallen", "首领已被击败", "首領已被擊敗", "Trùm đã gục" },
    { "Yours was the last blow, and this is yours, too.", "最后一击是你的，这些也归你。", "最後一擊是你的，這些也歸你。", "Đòn kết liễu là của bạn, và phần này cũng vậy." },
    { "Your card", "你的月卡", "你的月卡", "Thẻ của bạn" },
    { "These are today's diamonds.", "这是今天的钻石。", "這是今天的鑽石。", "Đây là kim cương hôm nay." },
    { "For our good customers, as every day.", "每天都给贵客准备的礼物。", "每天都給貴客準備的禮物。", "Quà mỗi ngày dành cho khách quý." },
    { "Thank you!", "谢谢！", "謝謝！", "Cảm ơn!" },
    { "This comes with your first payment.", "这是首次充值的赠礼。", "這是首次儲值的贈禮。", "Đây là quà cho lần nạp đầu." },
    { "Well found!", "好眼力！", "好眼力！", "Tinh mắt thật!" },
    { "Not everybody reads what is written on lanterns.", "不是每个人都会读灯笼上的字。", "不是每個人都會讀燈籠上的字。", "Không phải ai cũng đọc chữ trên đèn lồng." },
    { "The crystal arena", "水晶竞技场", "水晶競技場", "Đấu trường pha lê" },
    { "The champions' arena", "冠军竞技场", "冠軍競技場", "Đấu trường quán quân" },
    { "The arena of teams", "组队竞技场", "組隊競技場", "Đấu trường tổ đội" },
    { "The boss hunt", "好友助战", "好友助戰", "Săn trùm" },
    { "The guild war", "公会战", "公會戰", "Bang chiến" },
    { "The day is over, and you finished in place #.", "今天结束了，你排名第#。", "今天結束了，你排名第#。", "Hôm nay đã kết thúc, bạn xếp thứ #." },
    { "The season is over, and you finished in place #.", "赛季结束了，你排名第#。", "賽季結束了，你排名第#。", "Mùa giải đã kết thúc, bạn xếp thứ #." },
    { "The season is over, and your team finished in place #.", "赛季结束了，你的队伍排名第#。", "賽季結束了，你的隊伍排名第#。", "Mùa giải đã kết thúc, đội bạn xếp thứ #." },
    { "The points race is over: your guild finished in place #.", "积分赛结束，你的公会排名第#。", "積分賽結束，你的公會排名第#。", "Vòng điểm kết thúc: bang hội bạn xếp thứ #." },
    { "The finals are over: your guild finished in place #.", "决赛结束，你的公会排名第#。", "決賽結束，你的公會排名第#。", "Chung kết kết thúc: bang hội bạn xếp thứ #." },
}

local row_of = {} -- the row of `words` by English text
for _, row in ipairs(words) do row_of[row[1]] = row end

local columns = { [0] = 2, [1] = 3, [7] = 4 } -- by the client's id of the language
local column -- the column of the player's language, or nil for English

function set_language(language) column = columns[language] end

local function translate_text(text)
    local english = text:gsub("%d+", "#")
    local row = row_of[english]
    if not row then return text end
    local next_number = text:gmatch("%d+")
    local translated = row[column]:gsub("#", function() return next_number() end)
    return translated
end

local function translate(value)
    if type(value) == "string" then return translate_text(value) end
    if type(value) ~= "table" then return value end
    local translated = {}
    for key, field in pairs(value) do translated[key] = translate(field) end
    return translated
end

function translate_message(name, message)
    if not column or name:find("CHAT") then return message end
    return translate(message)
end
