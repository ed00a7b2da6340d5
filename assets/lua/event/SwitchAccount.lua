-- Called when the player has logged in with another hero than before.
function OnSwitchAccount()
end
