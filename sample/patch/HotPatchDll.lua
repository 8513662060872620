-- The patch of the sample world. It changes a text in the login window, enables the choice of language, and adds a window.

-- The client creates an object of this class and calls these methods.
local Manager = class { "HotPatchProj.HP_GameManager" }
Manager.static.frames = 0 -- number of frames since the patch was started

function Manager:Init() print("the sample patch is running") end
function Manager:Update(milliseconds) Manager.static.frames = Manager.frames + 1 end
function Manager:Release() print("the sample patch ran for " .. Manager.frames .. " frames") end

-- Replaces methods of the client's class UI_LoginPanel.
local Login = class { "HotPatchProj.HP_LoginPanel", attributes = { { "HotPatchProj.HP_ReplaceType", "UI_LoginPanel" } } }
Login.static.__Hotfix_ShowResVersion = PatchToGameInvoker -- calls the original method; for a static method: Invoke(nil, …)

Login "HotPatchProj.HP_ReplaceFunction" -- an attribute of the following function, which replaces the method of the same name
function Login.static.ShowResVersion(window, text)
    Login.__Hotfix_ShowResVersion:Invoke(window, text)
    window.m_ResVer.text = window.m_ResVer.text .. " (patched)"
end

local Game = class { "HotPatchProj.HP_Game", attributes = { { "HotPatchProj.HP_ReplaceType", "GameManager" } } }

Game "HotPatchProj.HP_ReplaceFunction"
function Game.static.OpenLanguage() return true end -- the original depends on the channel, and no channel enables it

-- A component that is defined by the patch. To add it: AddComponent(node, Uptime, text)
local Uptime = class { "HotPatchProj.HP_Uptime", base = Component }

function Uptime:ctor(text) self.text = text end
function Uptime:Update() self.text.text = "The patch has run for " .. Manager.frames .. " frames." end

-- The logic of a new window. The window's template names this class: UI_NewsPanel, id 3000 in the window table. To open it:
-- UIManager.ShowUIForms(3000, { "Title" })
local News = class { "HotPatchProj.HP_NewsPanel" }

function News:OnAwake(window)
    self.window = window
    window.List_Button[1].onClick:Subscribe(function() window:CloseUIForm() end)
    AddComponent(window.List_Object[1], Uptime, window.List_Text[2])
end

function News:OnInitedData(data) self.window.List_Text[1].text = data[1] or "News" end
