-- A login's data is about to replace what the scripts know of the hero.
function OnBeforePlayerDataInitialize()
end
