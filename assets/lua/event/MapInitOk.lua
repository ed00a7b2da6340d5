local Prologue = require('model.Prologue')

-- The hero stands on his map, after a login or a journey.
function OnMapInitOk()
    Prologue.Begin()
end
