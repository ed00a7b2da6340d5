using Vexal.UI;

/// <summary>
/// Who moves the hero now: nobody, the player's stick or clicks (ManualInput), an order of the player, a quest, auto-fight, or the enemies against
/// whom he defends himself.
/// </summary>
public enum HeroControlSource { Nobody, ManualInput, PlayerOrder, Quest, AutoFight, Defence }

/// <summary>
/// Why the hero doesn't carry out his order now. When the reason is gone, he goes on. Up to <see cref="Steering"/> he can't even defend himself.
/// </summary>
internal enum Hindrance
{
    None, Death, MapChange, LostConnection, Steering, BossEntrance, PlayTimeOver, Guide, Dialogue, TeamQuestion, Daze,
}

/// <summary>
/// Decides what the hero does. He has one <see cref="Order"/>. In each frame, <see cref="GetHindrance"/> says what holds him up, <see cref="Decide"/>
/// chooses what he does, and <see cref="CarryOut"/> does it. So nothing that interrupts him has to stop him, or to let him go on afterwards.
/// </summary>
public sealed partial class HeroControl : Singleton<HeroControl>
{
    enum Activity { Nothing, Wait, DefendHimself, EndAttack, SetOut, Walk, EndTrip, Hunt, EndHunt, ContinueQuest, HuntHere }

    /// <summary>
    /// Seconds without movement until the hero continues a trip, and until it is over, because the server hasn't moved him to the requested map.
    /// </summary>
    const float TripDelay = 0.5f, MaxTripStop = 10;
    /// <summary>Seconds without movement until the hero fights on maps that require it.</summary>
    const float ForcedFightDelay = 6;
    /// <summary>Seconds in which the hero stands before he continues a quest, and at least between two tries.</summary>
    const float QuestDelay = 1.5f, QuestRetrySeconds = 4;
    /// <summary>
    /// Seconds in which an answered dialogue closes, and seconds after which the hero opens a quest's window again that the player has closed.
    /// </summary>
    const float AnsweredSeconds = 3, QuestWindowSeconds = 15;
    /// <summary>Seconds without input until the hero answers weak attacks, and until he begins to fight by himself.</summary>
    const float DefendDelay = 5, FightDelay = 60;
    /// <summary>How far the hero looks for monsters when he begins to fight by himself.</summary>
    const float PreyRange = 50;
    /// <summary>
    /// Seconds after which a hunt without prey is over. Common monsters respawn sooner. A boss comes back only after many minutes: the hero looks for
    /// one who isn't there, and waits for the drops of one who has died.
    /// </summary>
    const float NoPreySeconds = 30, NoBossSeconds = 15, BossDropSeconds = 2;
    /// <summary>Squared distance from which the hero no longer fights a monster that he has wounded.</summary>
    const float FightRangeSquared = 225;

    /// <summary>
    /// In real time: when the hero may set out for his next quest, when he may continue one by himself again, and when a hunt without prey is over.
    /// </summary>
    float m_SetOutTime, m_NextQuestTime, m_HuntEndTime;
    /// <summary>
    /// In real time: since when the hero has stood still, and since when the player has neither given him an order nor used a window.
    /// </summary>
    float m_IdleSince, m_LeftAloneSince;

    static MapTransferUtility Travel => MapTransferUtility.Instance;
    static TaskModel Quests => TaskModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>What holds the hero up now.</summary>
    internal Hindrance Hindrance { get; private set; }

    internal void Update(GA_Hero hero)
    {
        PlayerActivity.Update(hero);
        Hindrance = GetHindrance(hero);
        NoteTimes(hero);
        CarryOut(hero, Decide(hero));
    }

    /// <summary>The one list of reasons why the hero waits.</summary>
    static Hindrance GetHindrance(GA_Hero hero) =>
        hero.ActorInfo.serverDie ? Hindrance.Death
        : GA_Hero.s_MapSwitching || StageLoad.Instance.isLoading ? Hindrance.MapChange  // also while he jumps
        : MapTransferUtility.IsLineLost ? Hindrance.LostConnection
        : UserInputHandler.isTouched || hero.aiHandler.IsPause() ? Hindrance.Steering
        : BossShowModel.BossShowing ? Hindrance.BossEntrance
        : DTCB105_tagMCPlayerWallow.forceOffLine || WindowCenter.Instance.IsOpen<AntiAddictionWin>() ? Hindrance.PlayTimeOver
        : NewBieCenter.Instance.inGuiding ? Hindrance.Guide
        : !TaskModel.IsOPenAutoResolve() ? Hindrance.Dialogue
        : WindowCenter.Instance.IsOpen<TeamPrepareWin>() ? Hindrance.TeamQuestion
        : hero.IsHurt() || !StatusMgr.Instance.CanMove(hero.ServerInstID) ? Hindrance.Daze
        : Hindrance.None;

    /// <summary>What the hero does now. The first line that applies counts.</summary>
    Activity Decide(GA_Hero hero)
    {
        if (Hindrance == Hindrance.Death && Order.IsTrip) return Activity.EndTrip;
        if (Hindrance is not Hindrance.None and <= Hindrance.Steering) return Activity.Nothing;
        // He doesn't wait for the end of a defence, because common monsters come back again and again.
        if (IsDefending && !IsSetOutDue) return Activity.DefendHimself;
        // In a dungeon he goes on fighting behind a guide or a question.
        if (Hindrance == Hindrance.BossEntrance || Hindrance is not (Hindrance.None or Hindrance.Daze) && !hero.IsDungeon()) return Activity.Wait;
        // The player's target stands in a peaceful area, or the hero has dodged into one. He can't attack there and would wait forever.
        if (IsAttackRunning(hero) && IsInPeacefulArea(hero) && StandingSeconds > ForcedFightDelay) return Activity.EndAttack;
        if (IsAttackOrdered(hero)) return Activity.Nothing;
        if (IsSettingOut) return Activity.SetOut;
        if (Hindrance == Hindrance.Daze) return Activity.Nothing;
        if (Order.IsTrip) return Activity.Walk;
        if (Order.Kind == OrderKind.Hunt) return IsHuntOver(hero) ? Activity.EndHunt : IsQuestHuntOver(hero) ? Activity.ContinueQuest : Activity.Hunt;
        if (!IsAutoOn || GetControlSource(hero) != HeroControlSource.Nobody) return Activity.Nothing;
        if (CanContinueQuest(hero)) return Activity.ContinueQuest;
        return IsFightForced(hero) || CanStartFight(hero) ? Activity.HuntHere : Activity.Nothing;
    }

    void CarryOut(GA_Hero hero, Activity activity)
    {
        switch (activity)
        {
            case Activity.Wait: Wait(hero); break;
            case Activity.DefendHimself: CheckDefence(hero); break;
            case Activity.EndAttack: hero.Behaviour.StopKillUntilDieAI(); break;
            case Activity.SetOut: SetOut(hero); break;
            case Activity.Walk: ContinueTrip(hero); break;
            case Activity.EndTrip: Travel.Clear(); break;
            case Activity.Hunt: if (hero.aiHandler.currentType == E_HeroAIType.None) hero.Behaviour.StartFighting(); break;
            // Forced, because the maps with several bosses are dungeons.
            case Activity.EndHunt: hero.Behaviour.StopHandupAI(true); break;
            // He hunts for his quest, and the player has to choose how it goes on.
            case Activity.ContinueQuest when Quests.IsChoice(Quests.FollowedQuest): hero.Behaviour.StopHandupAI(true); break;
            case Activity.ContinueQuest: Follow(Quests.FollowedQuest, 0); break;
            case Activity.HuntHere: FightUntilQuest(hero); break;
        }
    }

    void NoteTimes(GA_Hero hero)
    {
        float now = Clocks.Real;
        bool isHeldUp = Hindrance is not (Hindrance.None or Hindrance.Daze), isReading = Hindrance is Hindrance.Guide or Hindrance.Dialogue
            || !isHeldUp && PlayerActivity.IsUsingWindow;
        // A hero who flinches is still idle. Otherwise weak hits would keep him from fighting.
        if (isHeldUp || !hero.IsIdle() && !hero.IsHurt()) m_IdleSince = now;
        if (isReading) m_LeftAloneSince = now;
        if (isHeldUp) m_SetOutTime = MathF.Max(m_SetOutTime, now);
        // The player looks at a window. When he closes it, he is about to do something else.
        else if (isReading && !IsInside(hero) && now - m_SetOutTime > AnsweredSeconds) m_NextQuest = 0;
        if (Order.Kind == OrderKind.Hunt && IsPreyThere(hero)) m_HuntEndTime = now + (IsBossHunt(hero) ? BossDropSeconds : NoPreySeconds);
        m_IsDefending &= hero.aiHandler.IsAuto();
    }

    /// <summary>True if nothing keeps the hero from setting out for his quest.</summary>
    bool IsSettingOut => m_NextQuest != 0 && Quests.CanSetOutNow && !PlayerActivity.IsUsingWindow;
    bool IsSetOutDue => Clocks.Real >= m_SetOutTime && IsSettingOut;

    /// <summary>The hero finishes his skill, picks up drops and lets the player see a new reward. Then he sets out for his quest.</summary>
    void SetOut(GA_Hero hero)
    {
        if (hero.aiHandler.IsAuto()) hero.Behaviour.StopHandupAI(true);
        Travel.Clear();
        if (hero.SkillMgr.CurCastSkill is { SkillCompelete: false })
        {
            if (!IsSetOutDue) m_SetOutTime = MathF.Max(m_SetOutTime, Clocks.Real + TripDelay);
            return;
        }
        if (TaskModel.TryPickUpDrop(hero) || !IsSetOutDue) return;
        (int quest, m_NextQuest, m_NextQuestTime) = (m_NextQuest, 0, Clocks.Real + QuestRetrySeconds);
        ExplainAuto();
        Quests.TaskMove(quest, byPlayer: false);
    }

    /// <summary>The hero stops, and goes on when the reason is gone. During the entrance of a boss he only pauses.</summary>
    void Wait(GA_Hero hero)
    {
        if (hero.aiHandler.IsAuto()) hero.Behaviour.StopFighting();
        if (Order.Kind != OrderKind.Stay && hero.State == E_ActorState.AutoRun && Hindrance != Hindrance.BossEntrance) hero.StopPathFind();
    }

    /// <summary>Continues a trip that was interrupted, for example by a hit or a gate.</summary>
    void ContinueTrip(GA_Hero hero)
    {
        if (StandingSeconds > MaxTripStop) Travel.GiveUp();
        else if (StandingSeconds > TripDelay && Travel.TryContinue(hero)) m_IdleSince = Clocks.Real;
    }

    /// <summary>The hero fights the monsters here until his quest can go on, for example until he has the level for it.</summary>
    void FightUntilQuest(GA_Hero hero)
    {
        if (!IsInside(hero)) ResumeQuests();
        hero.Behaviour.Hunt();
    }

    /// <summary>True if nothing is left to hunt, if the hero is on another map, or if he may not begin again after an interruption.</summary>
    bool IsHuntOver(GA_Hero hero) => Order.Map != Data.baseData.MapID
        || !hero.aiHandler.IsAuto() && (!IsAutoOn || IsInPeacefulArea(hero))
        || Clocks.Real > m_HuntEndTime && !DropItemManager.HandupTryGetHeroItem(out _);

    /// <summary>
    /// True if the hero hunts what his quest no longer needs, or if he has reached the level for his quest. He doesn't leave a wounded enemy.
    /// </summary>
    bool IsQuestHuntOver(GA_Hero hero) => m_NextQuest == 0 && !Order.IsByPlayer && GetOpponent(hero) is null && Quests.IsHuntOver(Order.Npc);

    /// <summary>True if the player has sent the hero to a boss. No quest does that in a dungeon.</summary>
    bool IsBossHunt(GA_Hero hero) => (Order.IsByPlayer || IsInside(hero)) && NPCConfig.Get(Order.Npc) is { IsBoss: > 0 };

    /// <summary>The hero waits for common monsters of the kind that he hunts, because they respawn.</summary>
    bool IsPreyThere(GA_Hero hero) => IsBossHunt(hero)
        ? GAMgr.Instance.GetAll().Exists(one => one is GActorNpcFight { ActorInfo.serverDie: false, NpcConfig: { } row } && row.NPCID == Order.Npc)
        : Order.Npc != 0 || hero.IsDungeon() || hero.SelectTarget is GActorFight || hero.aiHandler.IsPause();

    /// <summary>Seconds in which the hero has stood still without a reason.</summary>
    float StandingSeconds => Clocks.Real - m_IdleSince;
    /// <summary>Seconds in which the player hasn't steered the hero. The mouse and small windows don't count.</summary>
    float IdleSeconds => Clocks.Real - MathF.Max(LastInputTime, m_LeftAloneSince);

    /// <summary>If the story lets the player choose between several people, the hero waits for him.</summary>
    bool CanContinueQuest(GA_Hero hero) => m_NextQuest == 0 && Clocks.Real > m_NextQuestTime
        && IdleSeconds > Quests.TaskAutoTime + QuestDelay && (StandingSeconds > QuestDelay || hero.IsDaZuo())
        && Data.extersion.bossState != 1 && !IsInside(hero) && Quests.IsTaskMove()
        && !WindowCenter.Instance.IsOpen("VipExperienceWin") && !PlayerDeadModel.Instance.IsUnattendedVictim
        && Quests.FollowedQuest is var quest && !Quests.IsChoice(quest) && (IdleSeconds > QuestWindowSeconds || !Quests.LeadsToWindow(quest));

    /// <summary>Some maps require auto-fight.</summary>
    bool IsFightForced(GA_Hero hero) => GA_Hero.forceAutoFight && StandingSeconds > ForcedFightDelay
        && !CrossServerUtility.IsCrossServerOneVsOne() && !IsInPeacefulArea(hero);

    bool CanStartFight(GA_Hero hero) => IdleSeconds > FightDelay && !IsInPeacefulArea(hero) && !hero.IsDaZuo()
        && !AdventureStage.IsInAdventureStage && !ClientDungeonStageUtility.isClientDungeon
        && (hero.IsDungeon() || !Quests.ContinuesAutomatically && TaskModel.IsMainInterfaceFree && HasEnemy(hero))
        && HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp);

    /// <summary>True while the hero attacks a single enemy, or uses a skill that the player has pressed.</summary>
    static bool IsAttackRunning(GA_Hero hero) => hero.aiHandler.currentType == E_HeroAIType.KillUntilDie;
    static bool IsInside(GA_Hero hero) => hero.IsDungeon() || AdventureStage.IsInAdventureStage;
    static bool IsInPeacefulArea(GA_Hero hero) => MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas);

    public HeroControlSource ControlSource => Data.hero is { } hero ? GetControlSource(hero) : HeroControlSource.Nobody;

    HeroControlSource GetControlSource(GA_Hero hero)
    {
        if (UserInputHandler.isTouched || hero.aiHandler.IsPause()) return HeroControlSource.ManualInput;
        if (hero.aiHandler.IsAuto()) return IsDefending ? HeroControlSource.Defence : HeroControlSource.AutoFight;
        if (IsAttackRunning(hero)) return HeroControlSource.PlayerOrder;
        if (!Order.IsTrip && hero.State != E_ActorState.AutoRun) return HeroControlSource.Nobody;
        // Quests lead to somebody. Only the player sends him to a mere place.
        return AreQuestsPaused || IsInside(hero) || Order.Kind == OrderKind.GoToPlace ? HeroControlSource.PlayerOrder : HeroControlSource.Quest;
    }

    /// <summary>True if the player has left the hero alone for a while. The hero then also answers weak attacks.</summary>
    internal bool IsUnattended => ControlSource == HeroControlSource.Nobody && Clocks.Real - LastInputTime > DefendDelay;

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
        LogBook.Info($"Click on {target}: {GetControlSource(hero)}, {hero.State}, {Order}, {Hindrance}{(isCasting ? ", skill" : "")}");
    }

    /// <summary>True if the hero stands and waits until the player presses his quest. While Auto is on, he only waits for a choice.</summary>
    internal bool IsWaitingForQuest => Data.hero is { ActorInfo.serverDie: false } hero && GetControlSource(hero) == HeroControlSource.Nobody
        && (!IsAutoOn || Quests.IsChoice(Quests.FollowedQuest))
        && !IsInside(hero) && StandingSeconds > QuestDelay && Quests.IsStoryOpen;
}
