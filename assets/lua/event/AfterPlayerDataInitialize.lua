-- Called after each login, when the hero's data has arrived.
function OnAfterPlayerDataInitialize()
end
