-- A patch for the window TrialWindow: changes the text of its title, and counts the frames.

-- The client creates one object of this class and calls the methods defined here.
local Manager = class { "HotPatchProj.HP_GameManager" }
Manager.static.frames = 0
function Manager:Init() print("the trial patch is running") end
function Manager:Update(milliseconds) Manager.static.frames = Manager.frames + 1 end
function Manager:Release() print("the trial patch ran for " .. Manager.frames .. " frames") end

local Window = class { "HotPatchProj.HP_TrialWindow", attributes = { { "HotPatchProj.HP_ReplaceType", "TrialWindow" } } }
Window.static.__Hotfix_Refresh = PatchToGameInvoker -- lets the replacement call the original method

Window "HotPatchProj.HP_ReplaceFunction"
function Window.static.Refresh(window, tab)
    Window.__Hotfix_Refresh:Invoke(window, tab + 1)
    window.m_title.text = window.m_title.text .. " (patched)"
end

Window("HotPatchProj.HP_ReplaceFunction", "__Hotfix_Price")
function Window.static.HalfPrice(window, item, count) return item * count // 2 end

Window "HotPatchProj.HP_ReplaceFunction"
function Window.static.Careless(window) error("a mistake in the patch") end

-- A component that only exists in the patch: AddComponent(node, Ticker)
local Ticker = class { "HotPatchProj.HP_Ticker", base = Component }
function Ticker:Awake() self.seen = 0 end
function Ticker:Update() self.seen = self.seen + 1 end
