-- Pets and mounts that have woken carry a light. None has yet: whoever brings it answers here.
local Awaking = {}

function Awaking:IsOpen() return false end
function Awaking:GetPetHorseEffect(id, skin) return 0 end
function Awaking:GetPetHorseEffectNode(id, skin) return '' end
function Awaking:add_onFuncStateUpdate(listener) end
function Awaking:remove_onFuncStateUpdate(listener) end

return Awaking
