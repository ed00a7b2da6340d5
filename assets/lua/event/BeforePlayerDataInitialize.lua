-- Called at each login, before new data replaces the hero's old data.
function OnBeforePlayerDataInitialize()
end
