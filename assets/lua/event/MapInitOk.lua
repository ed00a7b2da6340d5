-- The hero stands on his map, after a login or a journey.
function OnMapInitOk()
end
