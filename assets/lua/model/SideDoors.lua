-- Dungeons that run on the client, for one hero. The player selects one in SideDoorsWin.
local SideDoors = {
    -- Map id on the client, then dungeon id and line id on the server.
    { 4000, 4000, 0 }, { 31191, 31191, 0 }, { 52020, 52010, 0 }, { 31240, 31240, 0 }, { 2000, 2000, 0 }, { 3240, 3240, 0 }, { 31250, 31250, 0 },
}

local ADVENTURE = 1

function SideDoors.OnShown()
    WindowCenter.Instance:Open('SideDoorsWin')
end

-- Says what the dungeon is like before the hero enters it.
function SideDoors.Ask(place)
    ConfirmCancel.ShowPopConfirm(Language.Get('SideDoors_' .. place), Language.Get('SideDoors_About_' .. place), Language.Get('Dungeon_Enter'),
        Language.Get('PopConfirmWin_Cancel'), function(isYes) if isYes then SideDoors.Enter(place) end end)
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
