-- Skills for auto-fight, in the order that the player has set. If there is none, the order of the skill bar applies.
local SkillMatch = { changed = function() end }
local cells = QuickSetting.QuickSettingType.SkillMatch

-- Type ids of the skills in the panel. The setting stores indices into this list.
local function Listed()
    local kinds = {}
    for _, id in pairs(ModelCenter.Instance:GetModel(SkillModel):GetActSkills()) do kinds[#kinds + 1] = SkillConfig.Get(id).SkillTypeID end
    return kinds
end

local function Learned(kind) return PlayerDatas.Instance.skill:GetSkillBySkillTypeID(kind) end

local function OfBar()
    local kinds = {}
    for place = 0, SkillModel.QUICK_SKILL_COUNT - 1 do
        local skill = PlayerDatas.Instance.skill:GetQuickSkillByPos(place)
        if skill then kinds[#kinds + 1] = skill.typeID end
    end
    return kinds
end

local function Chosen()
    local listed, kinds = Listed(), {}
    for place = 1, #listed do
        local number = tonumber(QuickSetting.Instance:GetQuickSetting(cells, place - 1))
        if number and listed[number + 1] then kinds[#kinds + 1] = listed[number + 1] end
    end
    return kinds
end

-- These skills, followed by all other learned ones.
local function WithOthers(first)
    local kinds, there = {}, {}
    for _, source in ipairs({ first, Listed() }) do
        for _, kind in ipairs(source) do
            if not there[kind] and Learned(kind) then
                kinds[#kinds + 1] = kind
                there[kind] = true
            end
        end
    end
    return kinds
end

-- Skills that the hero has learned since the player set the order come last.
function SkillMatch:GetSkills()
    local chosen = Chosen()
    return #chosen > 0 and WithOthers(chosen) or OfBar()
end

-- The skills for auto-fight, followed by all other learned skills.
function SkillMatch:GetOrder() return WithOthers(self:GetSkills()) end

-- Stores the order. With nil the order of the skill bar applies again.
function SkillMatch:Keep(order)
    local listed, places = Listed(), {}
    for place, kind in ipairs(listed) do places[kind] = place - 1 end
    for place = 1, #listed do
        QuickSetting.Instance:SetQuickSetting(cells, order and order[place] and tostring(places[order[place]]) or '', place - 1)
    end
    QuickSetting.Instance:SendPackage()
    self.changed()
end

function SkillMatch:add_onSkillMatchPageUpdate(listener)
    self.changed = listener
    PlayerSkillDatas.OnQuickSkillRefresh.add(listener)
    PlayerSkillDatas.OnRefreshSkill.add(listener)
end

function SkillMatch:remove_onSkillMatchPageUpdate(listener)
    self.changed = function() end
    PlayerSkillDatas.OnQuickSkillRefresh.remove(listener)
    PlayerSkillDatas.OnRefreshSkill.remove(listener)
end

return SkillMatch
