-- The hero is in the world, once a login.
function OnPlayerLoginOk()
end
