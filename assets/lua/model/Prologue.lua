-- Runs the prologue for a new player. This script decides when each step begins. The steps themselves are in PreFightMission.
local Prologue = {}

-- Ids of the two prologue quests, the state of an accepted quest, and the id of the count that completes the first one.
local STONES, GUARDIAN = 1001, 1002
local ACCEPTED = 1
local STONES_BROKEN = 1000
-- The guardian uses his skill after losing this percentage of his health.
local PATIENCE = 45

local mission, running, started, told, turn, wait

local function Tell(count)
    local pack = CA225_tagCMClientTaskCount()
    pack.CountID = count
    GameNetSystem.Instance:SendInfo(pack)
end

local function Stands(quest, status)
    return mission:StatusIs(quest, status)
end

-- True once the main interface is open and the film for new heroes is over.
local function IsReady()
    return not StageLoad.Instance.isLoading and PlayerDatas.Instance.hero ~= nil
        and WindowCenter.Instance:IsOpen('MainInterfaceWin')
        and CreateRolePostProcessor.HasPlayMovie(PlayerDatas.Instance.PlayerId)
end

-- Tells the server, once, that all monsters of the first quest are dead.
local function WatchStones()
    if told or not Stands(STONES, ACCEPTED) or not mission:IsCleared(STONES) then return end
    told = true
    Tell(STONES_BROKEN)
end

-- Steps of the fight against the guardian, in order. Each function returns true when the next step can begin.
local turns = {
    function() return mission.GuardianWounds >= PATIENCE end,
    function()
        mission.OnFinishedBossSkillShow = function() mission:CallSmallOnes() end
        mission:Step_Boss_SkillShow()
        wait = 7
        return true
    end,
    -- The player fights the summoned monsters for some seconds before the treasure appears.
    function()
        wait = wait - Clocks.Step
        return wait <= 0
    end,
    function()
        PreFightMission.faBaoSkillShow = true
        mission:Step_FabaoEffect()
        return true
    end,
    -- Only the player's new skill ends the fight, however long he reads about it. Without a player the hero uses it.
    function() return mission.IsSkillShown or mission.IsSkillForgotten end,
    function()
        PreFightMission.faBaoSkillShow = false
        mission:Step_StartScale()
        return true
    end,
}

local function WatchGuardian()
    if not Stands(GUARDIAN, ACCEPTED) or not mission.updateAI then return end
    if turns[turn] and turns[turn]() then turn = turn + 1 end
end

local function Update()
    if mission:IsFinished() then
        Prologue.End()
    elseif started then
        mission:Update()
        WatchStones()
        WatchGuardian()
    elseif IsReady() then
        started = true
        mission:PreLoad()
        mission:Start()
    end
end

-- Called when the hero's map is ready: after the first login, and again after each reconnect.
function Prologue.Begin()
    mission = PreFightMission.Instance
    if mission:IsFinished() then return end
    started, told, turn, wait = false, false, 1, 0
    if running then return end
    running = true
    VexalGame.Instance:AddUpdateAction(Update)
end

function Prologue.End()
    if not running then return end
    running = false
    VexalGame.Instance:RemoveUpdateAction(Update)
end

return Prologue
