local board = require('model.NoticeBoard')
local text

local function Show()
    text.Text = table.concat(board.notices, '\n\n')
end

function BindController()
    local window = LuaWindowUtility.Get('NoticeBoardWin')
    text = window:GetWidgt(Label, 'notices')
    window:GetWidgt(PressButton, 'close'):AddListener(function() LuaWindowUtility.Close('NoticeBoardWin') end)
end

function OnPreOpen()
    board.changed = Show
    Show()
    board.Ask()
end

function OnAfterClose()
    board.changed = function() end
end
