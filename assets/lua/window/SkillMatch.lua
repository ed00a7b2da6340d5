local match = require('model.SkillMatch')
local rows = 10
local window, order

local function Show()
    order = match:GetOrder()
    for row = 1, rows do
        local kind = order[row]
        window:GetWidgt(UIRect, 'row' .. row).Owner.Active = kind ~= nil
        if kind then
            local skill = SkillConfig.Get(kind)
            ComponentExtersion.SetSprite(window:GetWidgt(Picture, 'icon' .. row), skill.IconName)
            window:GetWidgt(Label, 'name' .. row).Text = skill.SkillName
        end
    end
end

-- Moves the skill of this row up by one.
local function Raise(row)
    order[row - 1], order[row] = order[row], order[row - 1]
    match:Keep(order)
    Show()
end

function BindController()
    window = LuaWindowUtility.Get('SkillMatchWin')
    for row = 2, rows do
        window:GetWidgt(PressButton, 'up' .. row):AddListener(function() Raise(row) end)
    end
    window:GetWidgt(PressButton, 'asBar'):AddListener(function() match:Keep(nil) Show() end)
    window:GetWidgt(PressButton, 'close'):AddListener(function() LuaWindowUtility.Close('SkillMatchWin') end)
end

function OnPreOpen() Show() end
