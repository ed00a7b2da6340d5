-- Places that the game plays for one hero alone. Nuo shows them; which there are stands here.
local SideDoors = {
    -- The map that is played, and the dungeon and the line as the server names them.
    { 4000, 4000, 0 }, { 31191, 31191, 0 }, { 52020, 52010, 0 }, { 31240, 31240, 0 }, { 2000, 2000, 0 }, { 3240, 3240, 0 }, { 31250, 31250, 0 },
}

local ADVENTURE = 1

function SideDoors.OnShown()
    WindowCenter.Instance:Open('SideDoorsWin')
end

function SideDoors.Enter(place)
    LuaWindowUtility.Close('SideDoorsWin')
    local door = SideDoors[place]
    if door then
        ClientDungeonStageUtility.GotoNormalClientDungeon(door[1], door[2], door[3])
    else
        ModelCenter.Instance:GetModel(HazyRegionModel):StartAdventure(ADVENTURE)
    end
end

return SideDoors
