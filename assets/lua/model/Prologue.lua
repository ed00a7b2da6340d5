-- Leads a newcomer through the prologue. What happens in a step lies in the game (PreFightMission); here stands when it begins.
local Prologue = {}

-- Quests of the server that say how far the hero is, and what it counts.
local STONES, GUARDIAN = 1001, 1002
local ACCEPTED = 1
local STONES_BROKEN = 1000
-- Hundredths of his health after which the guardian loses his patience.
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

-- The interface is there, and nothing of the hero's first login is still to come.
local function IsReady()
    return not StageLoad.Instance.isLoading and PlayerDatas.Instance.hero ~= nil
        and WindowCenter.Instance:IsOpen('MainInterfaceWin')
        and CreateRolePostProcessor.HasPlayMovie(PlayerDatas.Instance.PlayerId)
end

-- The wind and the stones are quiet: the server may know.
local function WatchStones()
    if told or not Stands(STONES, ACCEPTED) or not mission:IsCleared(STONES) then return end
    told = true
    Tell(STONES_BROKEN)
end

-- What the guardian and the treasure do, one after the other. Each returns true when the next may begin.
local turns = {
    function() return mission.GuardianWounds >= PATIENCE end,
    function()
        mission.OnFinishedBossSkillShow = function() mission:CallSmallOnes() end
        mission:Step_Boss_SkillShow()
        wait = 7
        return true
    end,
    -- The player has to do with eight at once; then help comes from above.
    function()
        wait = wait - Clocks.Step
        return wait <= 0
    end,
    function()
        PreFightMission.faBaoSkillShow = true
        mission:Step_FabaoEffect()
        wait = 0
        return true
    end,
    -- He uses it, or the treasure does so without him.
    function()
        wait = wait + Clocks.Step
        return mission.IsSkillShown or wait > 40
    end,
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

-- The hero stands on his map: after his first login, and again after every broken line.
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
