using Vexal.UI;

/// <summary>
/// Source of the orders that the hero follows now: nobody, the player's stick or clicks (ManualInput), an order of the player, a quest,
/// auto-fight, or the enemies against whom he defends himself.
/// </summary>
public enum HeroControlSource { Nobody, ManualInput, PlayerOrder, Quest, AutoFight, Defence }

/// <summary>
/// Decides what the hero does when the player doesn't move him. Manual input comes first, then auto-fight, then a trip that the player or a quest
/// has started. A trip ends when the hero arrives or dies, when another order replaces it, when the server refuses it, or after three failed
/// tries.
/// </summary>
public sealed partial class HeroControl : Singleton<HeroControl>
{
    /// <summary>Seconds without movement until the hero continues a trip or a quest, and until auto-fight starts on maps that require it.</summary>
    const float TripDelay = 0.5f, QuestDelay = 1.5f, ForcedFightDelay = 6;
    /// <summary>Seconds between two tries to continue the quest.</summary>
    const float QuestRetrySeconds = 4;
    /// <summary>
    /// Seconds without input until the hero answers weak attacks, and until auto-fight starts.
    /// </summary>
    const float DefendDelay = 5, FightDelay = 60;
    /// <summary>
    /// Seconds after a boss's death in which his drops appear, and in which the hero picks them up. The second one also limits how long he waits for
    /// a boss who isn't there.
    /// </summary>
    const float BossDropSeconds = 2, BossAbsenceSeconds = 15;
    /// <summary>
    /// How far the hero looks for monsters when he begins to fight by himself, and seconds without any after which he ends it. Common monsters
    /// respawn sooner.
    /// </summary>
    const float PreyRange = 50, NoPreySeconds = 30;
    /// <summary>
    /// Seconds to wait after the server was asked to move the hero on this map, and seconds after which a requested change of the map has failed.
    /// </summary>
    const float ServerMoveSeconds = 3, ServerMapChangeSeconds = 10;
    /// <summary>A trip is cancelled after so many tries without progress.</summary>
    const int MaxTries = 3;
    /// <summary>Squared distance from which the hero no longer fights a monster that he has wounded.</summary>
    const float FightRangeSquared = 225;

    uint m_LastLoginPlayer;
    /// <summary>In real time: when the hero stopped moving, when he may continue his quest, and when he may continue a trip.</summary>
    float m_IdleSince, m_NextQuestTime, m_NextTripTime;
    /// <summary>
    /// True if the hero was on a trip in the last frame. How long he stood still before a trip doesn't count for it. Otherwise it would end before
    /// his first step.
    /// </summary>
    bool m_WasOnTrip;
    /// <summary>
    /// NPC id of the monsters that the hero last hunted for his quest; 0 if he fights any monsters until it can go on; null if the player has sent
    /// him to others.
    /// </summary>
    int? m_QuestPrey;
    /// <summary>In real time: when to check again whether the quest still asks for them.</summary>
    float m_NextHuntCheck;
    /// <summary>
    /// Real time at which the boss to whom the player has sent the hero was last alive, and at which the hero last had an enemy while he fought by
    /// himself.
    /// </summary>
    float m_LastPreyTime, m_LastTargetTime;
    /// <summary>True if that boss was alive when the hero came to him.</summary>
    bool m_HasMetBoss;
    int m_Tries;
    Vector3 m_LastTryPosition;

    static MapTransferUtility Travel => MapTransferUtility.Instance;
    static TaskModel Quests => TaskModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>The map on which the hero was fighting automatically before the last login; 0 for none.</summary>
    int m_FightMap;
    /// <summary>The person whose answer the hero was waiting for before the last login; 0 for none.</summary>
    int m_UnansweredNpc;

    /// <summary>Real time of the player's last input: a movement, a skill, or the end of auto-fight.</summary>
    public float LastInputTime { get; private set; }
    /// <summary>
    /// True while the hero carries out another order of the player than a quest. It ends when the player selects a quest, or when the hero is idle
    /// and goes on with his quest by himself.
    /// </summary>
    public bool AreQuestsPaused { get; private set; }
    /// <summary>Id of the quest that the player has selected, until he sends the hero elsewhere; 0 for none.</summary>
    internal int ChosenQuest { get; private set; }
    /// <summary>True while a link of a quest is executed.</summary>
    internal bool IsRunningQuestLink { get; private set; }

    public HeroControlSource ControlSource => Data.hero is { } hero ? GetControlSource(hero) : HeroControlSource.Nobody;

    HeroControlSource GetControlSource(GA_Hero hero)
    {
        if (UserInputHandler.isTouched || hero.aiHandler.IsPause()) return HeroControlSource.ManualInput;
        if (hero.aiHandler.IsAuto()) return IsDefending ? HeroControlSource.Defence : HeroControlSource.AutoFight;
        if (hero.aiHandler.currentType == E_HeroAIType.KillUntilDie) return HeroControlSource.PlayerOrder;
        if (!Travel.IsOnTrip && hero.State != E_ActorState.AutoRun) return HeroControlSource.Nobody;
        return AreQuestsPaused || IsInside(hero) ? HeroControlSource.PlayerOrder : HeroControlSource.Quest;
    }

    /// <summary>True if the player has left the hero alone for a while. The hero then also answers weak attacks.</summary>
    internal bool IsUnattended => ControlSource == HeroControlSource.Nobody && Clocks.Real - LastInputTime > DefendDelay;

    internal void Update(GA_Hero hero)
    {
        PlayerActivity.Update(hero);
        bool isBetweenMaps = GA_Hero.s_MapSwitching || StageLoad.Instance.isLoading;
        // A hero who flinches is still idle. Otherwise weak hits would keep him from fighting.
        if (isBetweenMaps || !hero.IsIdle() && !hero.IsHurt() || Travel.IsOnTrip && !m_WasOnTrip) m_IdleSince = Clocks.Real;
        m_WasOnTrip = Travel.IsOnTrip;
        if (hero.ActorInfo.serverDie && Travel.IsOnTrip) Travel.Clear();
        if (isBetweenMaps || hero.ActorInfo.serverDie || DTCB105_tagMCPlayerWallow.forceOffLine) return;
        if (WindowCenter.Instance.ExistAnyFullScreenOrMaskWin()) m_LastWindowTime = Clocks.Real;
        var source = GetControlSource(hero);
        if (source is HeroControlSource.PlayerOrder or HeroControlSource.Quest && Travel.IsOnTrip) ContinueTrip(hero);
        if (source == HeroControlSource.Defence) CheckDefence(hero);
        if (source == HeroControlSource.AutoFight) CheckHunt(hero);
        // The player's target stands in a peaceful area, or the hero has dodged into one. He can't attack there and would wait forever.
        if (IsInPeacefulArea(hero) && Clocks.Real - m_IdleSince > ForcedFightDelay) hero.Behaviour.StopKillUntilDieAI();
        bool isFree = source == HeroControlSource.Nobody;
        if (!isFree || !CanContinueQuest(hero)) m_NextQuestTime = Clocks.Real + QuestDelay;
        else if (Clocks.Real >= m_NextQuestTime)
        {
            m_NextQuestTime = Clocks.Real + QuestRetrySeconds;
            m_WasGathering = false;
            ExplainAuto();
            Quests.TaskMove(Quests.FollowedQuest, byPlayer: false);
            return;
        }
        if (isFree && (IsFightForced(hero) || CanStartFight(hero))) FightUntilQuest(hero);
    }

    /// <summary>The hero fights the monsters here until his quest can go on, for example until he has the level for it.</summary>
    void FightUntilQuest(GA_Hero hero)
    {
        ResumeQuests();
        m_QuestPrey = 0;
        hero.Behaviour.StartHandupAI();
    }

    /// <summary>Called when the hero has reached the monsters to which the player or a quest has sent him. No quest does that in a dungeon.</summary>
    internal void OnHuntStarted(GA_Hero hero, int npcId) => m_QuestPrey = AreQuestsPaused || IsInside(hero) ? null : npcId;

    /// <summary>
    /// Leads the hero on if he still hunts what his quest no longer needs. That happens when the quest went on during a fight against a boss, or
    /// while the connection was broken. It also happens when he has reached the level for his quest.
    /// </summary>
    void CheckHunt(GA_Hero hero)
    {
        int prey = hero.aiHandler.HuntedNpcID;
        // The player has sent the hero to a boss who is dead now. He comes back only after many minutes, so the hunt is over.
        bool isBossHunt = m_QuestPrey is null && NPCConfig.Get(prey) is { IsBoss: > 0 };
        if (!isBossHunt || IsAlive(prey)) (m_LastPreyTime, m_HasMetBoss) = (Clocks.Real, isBossHunt);
        else if (Clocks.Real - m_LastPreyTime is var absence && absence > BossAbsenceSeconds
            || m_HasMetBoss && absence > BossDropSeconds && !DropItemManager.HandupTryGetHeroItem(out _))
        {
            // Forced, because the maps with several bosses are dungeons.
            hero.Behaviour.StopHandupAI(true);
            return;
        }
        if (prey != 0 || hero.IsDungeon() || hero.SelectTarget is GActorFight || hero.aiHandler.IsPause())
            m_LastTargetTime = Clocks.Real;
        else if (Clocks.Real - m_LastTargetTime > NoPreySeconds)
        {
            hero.Behaviour.StopHandupAI(true);
            return;
        }
        // The hero doesn't leave a wounded enemy.
        if (Clocks.Real < m_NextHuntCheck || prey != m_QuestPrey || GetOpponent(hero) is not null) return;
        m_NextHuntCheck = Clocks.Real + QuestRetrySeconds;
        if (Quests.IsHuntOver(prey)) Quests.AutomaticTripToTask(Quests.FollowedQuest);
    }

    static bool IsAlive(int npcId) =>
        GAMgr.Instance.GetAll().Exists(one => one is GActorNpcFight { ActorInfo.serverDie: false, NpcConfig: { } row } && row.NPCID == npcId);

    /// <summary>Continues a trip that was interrupted, for example by a hit or a gate.</summary>
    void ContinueTrip(GA_Hero hero)
    {
        float idle = Clocks.Real - m_IdleSince;
        if (idle > ServerMapChangeSeconds) Travel.GiveUp();
        if (idle < TripDelay || Clocks.Real < m_NextTripTime || !Travel.CanContinue(hero)) return;
        m_Tries = MathUtility.DistanceSqrtXZ(hero.Pos, m_LastTryPosition) > 1 ? 1 : m_Tries + 1;
        m_LastTryPosition = hero.Pos;
        m_IdleSince = Clocks.Real;
        if (m_Tries <= MaxTries) { Travel.ContinueTrip(); return; }
        m_Tries = 0;
        Travel.Clear();
    }

    /// <summary>In real time: when a window that covers the world was last open.</summary>
    float m_LastWindowTime;

    /// <summary>
    /// Seconds since the player has steered the hero or has looked at a large window. If he has sent the hero somewhere, they begin with the arrival.
    /// </summary>
    float IdleSeconds => Clocks.Real - MathF.Max(m_LastWindowTime, AreQuestsPaused ? m_IdleSince : LastInputTime);

    /// <summary>If the story lets the player choose between several people, the hero waits for him.</summary>
    bool CanContinueQuest(GA_Hero hero) => IsAutoOn && (m_WasGathering || IdleSeconds > Quests.TaskAutoTime)
        && (hero.IsIdle() || hero.IsDaZuo()) && Data.extersion.bossState != 1 && !IsInside(hero) && IsFreeOfDialogs && Quests.IsTaskMove()
        && !WindowCenter.Instance.IsOpen("VipExperienceWin") && !Quests.IsChoice(Quests.FollowedQuest)
        && !PlayerDeadModel.Instance.IsUnattendedVictim;

    /// <summary>Some maps require auto-fight.</summary>
    bool IsFightForced(GA_Hero hero) => IsAutoOn && GA_Hero.forceAutoFight && Clocks.Real - m_IdleSince > ForcedFightDelay
        && !BossShowModel.BossShowing && !CrossServerUtility.IsCrossServerOneVsOne() && !IsInPeacefulArea(hero);

    bool CanStartFight(GA_Hero hero) => IsAutoOn && IdleSeconds > FightDelay && IsFreeOfDialogs && !IsInPeacefulArea(hero) && !hero.IsDaZuo()
        && !AdventureStage.IsInAdventureStage && !ClientDungeonStageUtility.isClientDungeon
        && (hero.IsDungeon() || !Quests.ContinuesAutomatically && TaskModel.IsMainInterfaceFree && HasEnemy(hero))
        && HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp);

    static bool IsInside(GA_Hero hero) => hero.IsDungeon() || AdventureStage.IsInAdventureStage;
    static bool IsFreeOfDialogs => !NewBieCenter.Instance.inGuiding && TaskModel.IsOPenAutoResolve();
    static bool IsInPeacefulArea(GA_Hero hero) => MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas);

    /// <summary>True while auto-fight is on for another reason than an attack on the hero.</summary>
    internal static bool IsAutoFighting(GA_Hero? hero) => hero?.aiHandler?.IsAuto() == true && !Instance.IsDefending;

    /// <summary>
    /// The monster that the player fights manually, or null. A monster that is selected but still has full health doesn't count, and neither does
    /// one from which the player has walked away.
    /// </summary>
    internal static GActorNpcFight? GetOpponent(GA_Hero hero) =>
        (hero.LockTarget ?? hero.SelectTarget) is GActorNpcFight { ActorInfo: { serverDie: false } info } monster && info.RealHp < info.RealMaxHp
            && MathUtility.DistanceSqrtXZ(hero.Pos, monster.Pos) <= FightRangeSquared ? monster : null;

    /// <summary>Notes what the player has clicked on. If he says that nothing happened, the log shows what the hero was doing.</summary>
    internal void LogClick(string target)
    {
        if (Data.hero is not { } hero) return;
        bool isCasting = hero.SkillMgr.CurCastSkill is { SkillCompelete: false };
        LogBook.Info($"Click on {target}: {GetControlSource(hero)}, {hero.State}, trip to {Travel.NpcID}{(isCasting ? ", skill" : "")}");
    }

    /// <summary>True if the hero stands and waits until the player presses his quest. While Auto is on, he only waits for a choice.</summary>
    internal bool IsWaitingForQuest => Data.hero is { ActorInfo.serverDie: false } hero && GetControlSource(hero) == HeroControlSource.Nobody
        && (!IsAutoOn || Quests.IsChoice(Quests.FollowedQuest))
        && !IsInside(hero) && Clocks.Real - m_IdleSince > QuestDelay && Quests.IsStoryOpen;

    /// <summary>Called when the player steers the hero with the keys, the stick or a click on the ground.</summary>
    internal void OnSteered()
    {
        NoteInput();
        // While the hero jumps or changes maps, the player can't move him.
        if (GA_Hero.s_MapSwitching) return;
        Quests.CancelNextTrip();
    }

    internal void NoteInput() => (LastInputTime, m_WasGathering) = (Clocks.Real, false);

    /// <summary>
    /// Called when auto-fight ends. All delays start again, as after an input. If it was a defence, the hero continues his trip, whatever has
    /// ended it.
    /// </summary>
    internal void OnFightStopped()
    {
        LastInputTime = m_IdleSince = Clocks.Real;
        Travel.ResumeInterruptedTrip();
    }

    /// <summary>Called when the hero gets back an interrupted trip. How long he has stood still, and where, doesn't count for it.</summary>
    internal void OnTripResumed() => (m_IdleSince, m_Tries) = (Clocks.Real, 0);

    /// <summary>Called when a trip has ended or another one begins. Earlier interruptions don't count for the next trip.</summary>
    internal void OnTripReplaced() => m_Tries = 0;

    /// <summary>Called after a request to the server to move the hero. He doesn't start on foot until the answer has had time to arrive.</summary>
    internal void WaitForServer() => m_NextTripTime = Clocks.Real + ServerMoveSeconds;
    internal bool IsWaitingForServer => Clocks.Real < m_NextTripTime;

    /// <summary>
    /// Pauses quests, because the player has sent the hero somewhere or has closed a dialogue. Movements that a quest's own link causes don't
    /// count. Neither do orders inside a dungeon or an adventure, for example to build a guard. No quest leads the hero there.
    /// </summary>
    /// <param name="isLeaving">True if the player sends the hero out of the dungeon or adventure.</param>
    internal void PauseQuests(bool isLeaving = false)
    {
        if (IsRunningQuestLink) return;
        if (isLeaving || Data.hero is not { } hero || !IsInside(hero)) (AreQuestsPaused, ChosenQuest) = (true, 0);
    }

    /// <summary>Continues quests, because the player has selected one or has answered in a dialogue.</summary>
    internal void ResumeQuests() => AreQuestsPaused = false;

    /// <summary>Called when the player has selected a quest. Until it is done or can't go on, no other quest leads the hero away.</summary>
    internal void ChooseQuest(int questId)
    {
        ResumeQuests();
        ChosenQuest = questId;
    }

    /// <summary>
    /// Called when the next quest of a ring takes the place of the selected one. Also called with the quest to which the hero returns when he has
    /// gathered something for another.
    /// </summary>
    internal void ReplaceChosenQuest(int questId) => ChosenQuest = questId;

    internal void FollowQuestLink(Action link)
    {
        ResumeQuests();
        IsRunningQuestLink = true;
        try { link(); }
        finally { IsRunningQuestLink = false; }
    }

    /// <summary>
    /// Called before the data of a login are stored. The login stops everything that the hero is doing. The same data arrive while he leaves a
    /// scene that this client has simulated. Then his fight is over.
    /// </summary>
    internal void OnBeforeLogin()
    {
        bool isReconnect = !StageLoad.Instance.isLoading;
        m_FightMap = isReconnect && IsAutoFighting(Data.hero) ? Data.baseData.MapID : 0;
        m_UnansweredNpc = isReconnect ? Quests.UnansweredNpc : 0;
    }

    /// <summary>
    /// After a reconnect the player's choices stay as they were. Auto-fight continues, and the hero speaks again to a person who hasn't answered.
    /// </summary>
    internal void OnLogin()
    {
        if (m_LastLoginPlayer == Data.PlayerId)
        {
            if (m_FightMap == Data.baseData.MapID && Data.hero is { } hero) ResumeFight(hero);
            if (m_UnansweredNpc != 0) Travel.Resume(new(E_MapTransferDoType.Npc, m_UnansweredNpc, null));
            return;
        }
        m_LastLoginPlayer = Data.PlayerId;
        (AreQuestsPaused, ChosenQuest, m_QuestPrey) = (false, 0, null);
        ForgetAttackers();
        m_IsAutoOn = LocalSave.GetBool(GetAutoKey(Data.PlayerId), true);
        m_FightHints = 0;
    }
}
