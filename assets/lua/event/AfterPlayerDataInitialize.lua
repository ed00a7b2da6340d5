-- The hero's data is there, after every login.
function OnAfterPlayerDataInitialize()
end
