-- The launch and login servers, and entering the game.

local cookie = "sample-cookie" -- the login server gives it to the client, who sends it to the game server

-- ---- The notice in the login window, and warnings above it
notice = "Welcome to the sample world!\n\nIts servers run inside the client, and remember how far you have come.\n\nYou begin as a new player. The account button in the settings changes to Iris, who has come far, and back."
local notices = { -- by the client's id of the language
    [0] = "欢迎来到示例世界！\n\n它的服务器就在客户端里运行，会记住你走了多远。\n\n你从新玩家开始。设置里的账号按钮可以换成走了很远的 Iris，也可以换回来。",
    [1] = "歡迎來到範例世界！\n\n它的伺服器就在用戶端裡執行，會記住你走了多遠。\n\n你從新玩家開始。設定裡的帳號按鈕可以換成走了很遠的 Iris，也可以換回來。",
    [7] = "Chào mừng đến thế giới mẫu!\n\nMáy chủ chạy ngay trong trò chơi, và nhớ bạn đã đi đến đâu.\n\nBạn bắt đầu với một người chơi mới. Nút tài khoản trong cài đặt đổi sang Iris, người đã đi rất xa, và đổi lại.",
}

local warnings = { -- in English, and by the client's id of the language
    not_saved = {
        en = "What you play now will not be kept: another client is open, or nothing can be written to the disk.",
        [0] = "这次玩的内容不会保留：可能已经开着另一个客户端，或者磁盘无法写入。",
        [1] = "這次玩的內容不會保留：可能已經開著另一個用戶端，或者磁碟無法寫入。",
        [7] = "Lần chơi này sẽ không được lưu: có thể trò chơi đang mở ở cửa sổ khác, hoặc không ghi được vào ổ đĩa.",
    },
    damaged = {
        en = "Your progress could not be read, and this world begins anew. The old file is kept beside the new one.",
        [0] = "无法读取之前的进度，这个世界重新开始了。旧文件仍保留在新文件旁边。",
        [1] = "無法讀取之前的進度，這個世界重新開始了。舊檔案仍保留在新檔案旁邊。",
        [7] = "Không đọc được tiến trình trước đây nên thế giới này bắt đầu lại. Tệp cũ vẫn được giữ bên cạnh tệp mới.",
    },
}

local function warning(lang)
    local why = not_saved and warnings.not_saved or was_damaged() and warnings.damaged
    return why and (why[lang] or why.en) .. "\n\n" or ""
end

-- ---- The launch and login servers
guides = guides or 1 -- 0: no beginner's guides

function launch.VERSION()
    return {
        code = 0,
        ip = "127.0.0.1", port = ports.login, -- address of the login server
        sa1 = keys.from_client, sa2 = keys.to_client,
        checkres = 0, -- 1: the client looks for updates at this address
        url = "", ver = 1,
        guid = guides, stype = 0, review = "", reviewlv = 0, addev = false,
        conf = { pay = 1, paylevel = 0, payvip = 0, gm = 1 }, -- payments and the test window are enabled
    }
end

function launch.RECEIPT(msg) return { payid = msg.payid } end

function login.LOGIN(msg)
    log_in(msg.account)
    local account = msg.account ~= "" and msg.account or "guest"
    local sid = msg.sid == 2 and 2 or 1 -- the game server that the player has selected; both lead to the same world
    return {
        code = 0, account = account, password = "", prefix_account = account, cookie = cookie, sid = sid,
        notice = warning(msg.lang) .. (notices[msg.lang] or notice),
        serverlist = { -- id, name, address, port, status
            { 1, "Dawn", "127.0.0.1", ports.game, 1 },
            { 2, "Dusk", "127.0.0.1", ports.game, 2 },
        },
        rolelist = { { sid = sid, name = player.name, level = player.level, hid = player.headid, time = now() } },
    }
end

for _, name in ipairs { "REGISTER", "MODIFY_PWD", "MODIFY_ACC", "FIND_PWD" } do
    login[name] = function(msg) return { code = 0, acc = msg.acc, pwd = msg.pwd or "" } end
end

-- ---- The game server
local function send_everything()
    push("GAMECONFIG", game.GAMECONFIG()) -- the other messages need the constants and the player
    push("BASEINFO", game.BASEINFO())
    for _, name in ipairs(entering) do push(name, game[name]({})) end
end

function game.ENTER_GAME(msg)
    if msg.cookie ~= cookie then return refuse(2) end
    set_language(msg.lang)
    send_everything()
    push("ENTER_GAME", { code = 0 })
    local this_visit = {}
    visit = this_visit
    while visit == this_visit do -- ends when the player enters again
        local last_step = now()
        wait(1)
        for _, f in ipairs(each_second) do f() end
        if now() - last_step > 60 then send_everything() end -- the device was asleep, so the client's countdowns are wrong
    end
end
