local Prologue = require('model.Prologue')

-- Called when the hero's map is ready, after a login or a change of map.
function OnMapInitOk()
    Prologue.Begin()
end
