-- The data belongs to another hero than before.
function OnSwitchAccount()
end
