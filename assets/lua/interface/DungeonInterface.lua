-- Dungeons whose result a script window shows, by their map id.
local victory, defeat = {}, {}

function IsLuaDungeonVictoryWin(dataMapId)
    return victory[dataMapId] == true
end

function IsLuaDungeonDefeatWin(dataMapId)
    return defeat[dataMapId] == true
end
