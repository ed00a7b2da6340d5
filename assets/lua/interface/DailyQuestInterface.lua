-- Daily quests that scripts own, by their id, each with the function that takes the player there.
local quests = {}

function IsLuaDailyQuest(dailyQuest)
    return quests[dailyQuest] ~= nil
end

function GotoDailyQuest(dailyQuest)
    if quests[dailyQuest] then quests[dailyQuest]() end
    return quests[dailyQuest] ~= nil
end
