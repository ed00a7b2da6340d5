local doors = require('model.SideDoors')

function BindController()
    local window = LuaWindowUtility.Get('SideDoorsWin')
    for place = 1, 8 do
        window:GetWidgt(PressButton, 'door' .. place):AddListener(function() doors.Ask(place) end)
    end
end
