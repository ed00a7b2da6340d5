-- Light effects of awakened pets and mounts. None can be awakened yet, so these functions return no effect.
local Awaking = {}

function Awaking:IsOpen() return false end
function Awaking:GetPetHorseEffect(id, skin) return 0 end
function Awaking:GetPetHorseEffectNode(id, skin) return '' end
function Awaking:add_onFuncStateUpdate(listener) end
function Awaking:remove_onFuncStateUpdate(listener) end

return Awaking
