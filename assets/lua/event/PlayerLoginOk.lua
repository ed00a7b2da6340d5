-- Called once per login, when the hero has entered the world.
function OnPlayerLoginOk()
end
