-- The sample world's patch: it changes what the login window shows, offers all languages, and brings a window of its own.

-- The client makes one object of this class, and calls it by these names.
local Manager = class { "HotPatchProj.HP_GameManager" }
Manager.static.frames = 0
function Manager:Init() print("the sample patch is running") end
function Manager:Update(milliseconds) Manager.static.frames = Manager.frames + 1 end
function Manager:Release() print("the sample patch ran for " .. Manager.frames .. " frames") end

local Login = class { "HotPatchProj.HP_LoginPanel", attributes = { { "HotPatchProj.HP_ReplaceType", "UI_LoginPanel" } } }
Login.static.__Hotfix_ShowResVersion = PatchToGameInvoker -- through it the replacement calls the original, a static one by Invoke(nil, …)

Login "HotPatchProj.HP_ReplaceFunction"
function Login.static.ShowResVersion(window, text)
    Login.__Hotfix_ShowResVersion:Invoke(window, text)
    window.m_ResVer.text = window.m_ResVer.text .. " (patched)"
end

local Game = class { "HotPatchProj.HP_Game", attributes = { { "HotPatchProj.HP_ReplaceType", "GameManager" } } }

Game "HotPatchProj.HP_ReplaceFunction"
function Game.static.OpenLanguage() return true end -- no channel offers the choice by itself

-- A component that exists in the patch alone: AddComponent(node, Uptime, text)
local Uptime = class { "HotPatchProj.HP_Uptime", base = Component }
function Uptime:ctor(text) self.text = text end
function Uptime:Update() self.text.text = "The patch has run for " .. Manager.frames .. " frames." end

-- Plays the window whose template names it: UI_NewsPanel, number 3000 of the window table.
local News = class { "HotPatchProj.HP_NewsPanel" }
function News:OnAwake(window)
    self.window = window
    window.List_Button[1].onClick:Subscribe(function() window:CloseUIForm() end)
    AddComponent(window.List_Object[1], Uptime, window.List_Text[2])
end
function News:OnInitedData(data) self.window.List_Text[1].text = data[1] or "News" end
