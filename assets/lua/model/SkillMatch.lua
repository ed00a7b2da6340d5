-- What the hero uses when he fights by himself: the skills of his bar, in their order.
local SkillMatch = {}

function SkillMatch:GetSkills()
    local skills, learned = {}, PlayerDatas.Instance.skill
    for place = 0, SkillModel.QUICK_SKILL_COUNT - 1 do
        local skill = learned:GetQuickSkillByPos(place)
        if skill then skills[#skills + 1] = skill.typeID end
    end
    return skills
end

function SkillMatch:add_onSkillMatchPageUpdate(listener) PlayerSkillDatas.OnQuickSkillRefresh.add(listener) end
function SkillMatch:remove_onSkillMatchPageUpdate(listener) PlayerSkillDatas.OnQuickSkillRefresh.remove(listener) end

return SkillMatch
