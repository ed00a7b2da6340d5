-- Daily quests that scripts handle: quest id and the function that takes the player there.
local quests = {}

-- Boss hunts and other small dungeons use the common entrance.
for _, hunt in ipairs({ 94010, 94011, 94012, 94013, 94014 }) do
    quests[hunt] = function() ModelCenter.Instance:GetModel(DailyQuestModel):GotoNormalDungeon(hunt, 0) end
end

function IsLuaDailyQuest(dailyQuest)
    return quests[dailyQuest] ~= nil
end

function GotoDailyQuest(dailyQuest)
    if quests[dailyQuest] then quests[dailyQuest]() end
    return quests[dailyQuest] ~= nil
end
