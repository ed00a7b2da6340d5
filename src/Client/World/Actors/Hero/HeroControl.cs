using Vexal.UI;

/// <summary>
/// Who moves the hero now: nobody, the player's stick or clicks (ManualInput), an order of the player, a quest, auto-fight, or the enemies against
/// whom he defends himself.
/// </summary>
public enum HeroControlSource { Nobody, ManualInput, PlayerOrder, Quest, AutoFight, Defence }

/// <summary>
/// Why the hero waits. <see cref="HeroControl.GetHindrance"/> says when each reason applies. When it is gone, he goes on. The order counts: each
/// group lets him do more than the one before.
/// </summary>
internal enum Hindrance
{
    None,
    // The hero does nothing. He can't even defend himself.
    Death, MapChange, LostConnection, Steering,
    // The hero stands still and only defends himself.
    BossEntrance, SceneDialogue, Gathering,
    // The same, but in a dungeon he fights on.
    PlayTimeOver, Tutorial, Dialogue, TeamQuestion,
    // The hero carries out his order, but doesn't set out for a quest.
    Window, Drops, Dungeon,
    // While he is idle, he doesn't go on with his quest by himself. He does if the player selects it, and after a completed step or hunt.
    QuestBlocked, AutoOff, PlayerMustChoose, BossFight, KilledByBoss, NoAnswer, ShortPause,
}

/// <summary>
/// Decides what the hero does. He has one <see cref="Order"/>. In each frame, <see cref="GetHindrance"/> says what holds him up, <see cref="Decide"/>
/// chooses what he does, and <see cref="CarryOut"/> does it. So nothing that interrupts him has to stop him, or to let him go on afterwards.
/// </summary>
public sealed partial class HeroControl : Singleton<HeroControl>
{
    enum Activity
    {
        Helpless, Idle, StandStill, DefendHimself, AttackTarget, FightOn, EndAttack, SetOut, Walk, EndTrip, Hunt, EndHunt, PlanNextQuest, HuntHere,
    }

    /// <summary>
    /// Seconds without movement until the hero continues a trip, and until it is over, because the server hasn't moved him to the requested map.
    /// </summary>
    const float TripDelay = 0.5f, MaxTripStop = 10;
    /// <summary>Seconds in which the hero stands before he continues a quest.</summary>
    const float QuestDelay = 1.5f;
    /// <summary>
    /// Seconds for which a quest waits behind a window, and after which the hero opens a quest's window again that the player has closed.
    /// </summary>
    const float MaxWaitBehindWindow = 3, QuestWindowSeconds = 15;
    /// <summary>Seconds after which the hero gives up an attack in a peaceful area.</summary>
    const float MaxUselessAttack = 6;
    /// <summary>Seconds without input until the hero answers weak attacks.</summary>
    const float DefendDelay = 2;
    /// <summary>Squared distance from which the hero no longer fights a monster that he has wounded.</summary>
    const float FightRangeSquared = 225;

    /// <summary>In real time: when the hero may set out for his next quest.</summary>
    float m_SetOutTime;
    /// <summary>
    /// In real time: since when the hero has stood still, and since when the player has neither given him an order nor used a window.
    /// </summary>
    float m_StandingSince, m_LeftAloneSince;

    static MapTransferUtility Travel => MapTransferUtility.Instance;
    static TaskModel Quests => TaskModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    /// <summary>The reason why the hero waits now.</summary>
    internal Hindrance Hindrance { get; private set; }
    Activity m_Activity;
    /// <summary>For the log: what the hero does now, what he is to do, and why he waits.</summary>
    internal string Status => $"{m_Activity}, order: {Order}, hindrance: {Hindrance}, left alone for {LeftAloneSeconds:0} s"
        + (m_NextQuest == 0 ? "" : $", about to set out for quest {m_NextQuest}");

    internal void Update(GA_Hero hero)
    {
        PlayerActivity.Update(hero);
        PrepareHandler.Instance.EndOverdueGathering(hero);
        Hindrance = GetHindrance(hero);
        NoteTimes(hero);
        m_Activity = Decide(hero);
        CarryOut(hero, m_Activity);
        if (Hindrance == Hindrance.PlayerMustChoose && IsWaitingForQuest) Quests.AskToChoose();
    }

    /// <summary>The one list of reasons why the hero waits. The first that applies counts, so those that stop him most come first.</summary>
    Hindrance GetHindrance(GA_Hero hero) =>
        hero.ActorInfo.serverDie ? Hindrance.Death
        : GA_Hero.s_MapSwitching || StageLoad.Instance.isLoading ? Hindrance.MapChange  // also while he jumps
        : MapTransferUtility.IsLineLost ? Hindrance.LostConnection
        : UserInputHandler.isTouched || hero.aiHandler.IsPause() ? Hindrance.Steering

        : BossShowModel.BossShowing ? Hindrance.BossEntrance
        : Windows.IsOpen<GuideDialogueWin>() ? Hindrance.SceneDialogue
        : PrepareHandler.Instance.IsGathering && hero.aiHandler.currentType != E_HeroAIType.D8_HazyRegion ? Hindrance.Gathering

        : DTCB105_tagMCPlayerWallow.forceOffLine || Windows.IsOpen<AntiAddictionWin>() ? Hindrance.PlayTimeOver
        : NewBieCenter.Instance.inGuiding ? Hindrance.Tutorial
        : !TaskModel.IsOPenAutoResolve() || Windows.IsOpen<TreasureChapterWin>() ? Hindrance.Dialogue
        : Windows.IsOpen<TeamPrepareWin>() ? Hindrance.TeamQuestion

        : PlayerActivity.IsUsingWindow || TaskModel.IsStoryCovered ? Hindrance.Window
        : ClientSceneManager.Instance.isWaitPickup ? Hindrance.Drops
        : IsInside(hero) || CrossServerUtility.IsCrossServer() ? Hindrance.Dungeon

        : !Quests.ContinuesAutomatically ? Hindrance.QuestBlocked  // usually by his level
        : !IsAutoOn ? Hindrance.AutoOff
        : Quests.IsChoice(Quests.FollowedQuest) ? Hindrance.PlayerMustChoose  // to whom he goes
        : Data.extersion.bossState == 1 ? Hindrance.BossFight
        : PlayerDeadModel.Instance.IsUnattendedVictim ? Hindrance.KilledByBoss
        : Quests.IsWaitingForAnswer ? Hindrance.NoAnswer
        : PauseSecondsLeft > 0 ? Hindrance.ShortPause  // after an input, a tutorial, a dialogue or a window
        : Hindrance.None;

    /// <summary>Seconds that the hero leaves the player, usually 5.5. A quest's window that the player has closed opens again later.</summary>
    float PauseBeforeQuest => Quests.LeadsToWindow(Quests.FollowedQuest) ? QuestWindowSeconds : Quests.TaskAutoTime + QuestDelay;

    /// <summary>Seconds until the idle hero goes on with his quest by himself. He also waits while the player reads a small window.</summary>
    float PauseSecondsLeft => MathF.Max(PauseBeforeQuest - LeftAloneSeconds, PlayerActivity.ReadSecondsLeft);

    bool CanDoNothing => Hindrance is > Hindrance.None and <= Hindrance.Steering;
    bool MustStand(GA_Hero hero) => Hindrance > Hindrance.None && Hindrance <= (IsInside(hero) ? Hindrance.Gathering : Hindrance.TeamQuestion);
    bool CanSetOut => Hindrance is Hindrance.None or > Hindrance.Dungeon;

    /// <summary>Chooses what the hero does now. The first line that applies counts.</summary>
    Activity Decide(GA_Hero hero)
    {
        if (Hindrance == Hindrance.Death && Order.IsTrip) return Activity.EndTrip;
        if (CanDoNothing) return Activity.Helpless;
        // A quest that is due ends the defence, because common monsters come back again and again.
        if (IsDefending && !IsSetOutDue) return Activity.DefendHimself;
        if (MustStand(hero)) return Activity.StandStill;
        // The player's target stands in a peaceful area, or the hero has dodged into one. He can't attack there and would wait forever.
        if (IsAttackRunning(hero) && IsInPeacefulArea(hero) && StandingSeconds > MaxUselessAttack) return Activity.EndAttack;
        // The player has attacked once and now watches. With common attacks alone the hero would lose. In the prologue he can't fight by himself.
        if (IsAttackOrdered(hero))
            return IsAutoOn && IsLeftAlone && PreFightMission.Instance.IsFinished() ? Activity.FightOn : Activity.AttackTarget;
        if (m_NextQuest != 0 && CanSetOut) return Activity.SetOut;
        if (Order.IsTrip) return Activity.Walk;
        if (MustAvoidBoss(hero) && !hero.aiHandler.IsAuto()) return Activity.Idle;
        if (Order.Kind == OrderKind.Hunt)
        {
            if (IsHuntOver(hero)) return Activity.EndHunt;
            if (!CanLeaveHuntForQuest(hero)) return Activity.Hunt;
            return Hindrance == Hindrance.PlayerMustChoose ? Activity.EndHunt : Activity.PlanNextQuest;
        }
        if (IsAttackRunning(hero) || StandingSeconds < QuestDelay) return Activity.Idle;
        if (Hindrance == Hindrance.None) return Activity.PlanNextQuest;
        return CanHuntHere(hero) ? Activity.HuntHere : Activity.Idle;
    }

    void CarryOut(GA_Hero hero, Activity activity)
    {
        switch (activity)
        {
            case Activity.StandStill: StandStill(hero); break;
            case Activity.DefendHimself: CheckDefence(hero); break;
            case Activity.FightOn: FightOn(hero); break;
            case Activity.EndAttack: hero.Behaviour.StopKillUntilDieAI(); break;
            case Activity.SetOut: SetOut(hero); break;
            case Activity.Walk: ContinueTrip(hero); break;
            case Activity.EndTrip: Travel.Clear(); break;
            case Activity.Hunt: if (hero.aiHandler.currentType == E_HeroAIType.None) hero.Behaviour.StartFighting(); break;
            // Forced, because otherwise he would go on fighting in dungeons. The maps with several bosses are dungeons.
            case Activity.EndHunt: hero.Behaviour.StopHandupAI(true); break;
            case Activity.PlanNextQuest: Follow(Quests.FollowedQuest, 0); break;
            case Activity.HuntHere: FightUntilQuest(hero); break;
        }
    }

    void NoteTimes(GA_Hero hero)
    {
        float now = Clocks.Real;
        bool isHeldUp = CanDoNothing || MustStand(hero);
        // A hero who flinches is still idle. Otherwise weak hits would keep him from fighting.
        bool isStanding = hero.IsIdle() && StatusMgr.Instance.CanMove(hero.ServerInstID) || hero.IsHurt() || hero.IsDaZuo();
        if (isHeldUp || !isStanding) m_StandingSince = now;
        if (Hindrance is Hindrance.Tutorial or Hindrance.Dialogue or Hindrance.Window) m_LeftAloneSince = now;
        // He walks to the object or the place that the player has clicked on. The player then also has time after the arrival.
        if (Order.Kind is OrderKind.Stay or OrderKind.GoToPlace && hero.State == E_ActorState.AutoRun
            && hero.aiHandler.currentType == E_HeroAIType.None)
            m_LeftAloneSince = now;
        if (isHeldUp) m_SetOutTime = MathF.Max(m_SetOutTime, now);
        // When the player closes the window, he is about to do something else. The hero then waits as after an input.
        if (PlayerActivity.IsUsingWindow && !isHeldUp && !IsInside(hero) && now - m_SetOutTime > MaxWaitBehindWindow) m_NextQuest = 0;
        if (Order.Kind == OrderKind.Hunt && MayPreyCome(hero)) m_HuntEndTime = now + (IsBossHunt(hero) ? BossDropSeconds : NoPreySeconds);
        m_IsDefending &= hero.aiHandler.IsAuto();
    }

    /// <summary>True if the hero sets out for his quest now, or as soon as he has ended his skill and picked up the drops.</summary>
    bool IsSetOutDue => m_NextQuest != 0 && CanSetOut && Clocks.Real >= m_SetOutTime;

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
        // If nothing comes of it, he tries again after the usual pause.
        (int quest, m_NextQuest, m_LeftAloneSince) = (m_NextQuest, 0, Clocks.Real);
        ExplainAuto();
        Quests.TaskMove(quest, byPlayer: false);
    }

    /// <summary>The hero stops, and goes on when the reason is gone. During the entrance of a boss he only pauses.</summary>
    void StandStill(GA_Hero hero)
    {
        if (hero.aiHandler.IsAuto()) hero.Behaviour.StopFighting();
        if (Order.Kind == OrderKind.Stay || hero.State != E_ActorState.AutoRun || Hindrance == Hindrance.BossEntrance) return;
        // Otherwise he would start again in each frame on his way to a jump.
        Travel.StopMovetoNpc();
        hero.StopPathFind();
    }

    /// <summary>Continues a trip that was interrupted, for example by a hit or a gate.</summary>
    void ContinueTrip(GA_Hero hero)
    {
        if (StandingSeconds > MaxTripStop) Travel.GiveUp();
        else if (StandingSeconds > TripDelay && Travel.TryContinue(hero)) m_StandingSince = Clocks.Real;
    }

    /// <summary>Seconds in which the hero has stood still without a reason.</summary>
    float StandingSeconds => Clocks.Real - m_StandingSince;
    /// <summary>Seconds in which the player hasn't steered the hero. The mouse and small windows don't count.</summary>
    float LeftAloneSeconds => Clocks.Real - MathF.Max(LastInputTime, m_LeftAloneSince);
    /// <summary>
    /// Share of the pause that is left until the idle hero goes on with his quest by himself. 1 if he waits until the player does something. 0 if he
    /// is busy.
    /// </summary>
    internal float PauseLeft => m_Activity != Activity.Idle ? 0 : Hindrance switch
    {
        Hindrance.PlayerMustChoose or Hindrance.KilledByBoss => 1,
        Hindrance.Dungeon when IsAutoOn && Data.hero is { } hero && MustAvoidBoss(hero) => 1,
        Hindrance.ShortPause => Math.Clamp(PauseSecondsLeft / PauseBeforeQuest, 0, 1),
        _ => 0,
    };
    /// <summary>True if the player hasn't even pressed an attack for so long that the hero may act by himself.</summary>
    bool IsLeftAlone => MathF.Min(LeftAloneSeconds, PlayerActivity.SecondsSincePress) > Quests.TaskAutoTime + QuestDelay;

    /// <summary>True during a scene, in which the hero doesn't even attack whom the player has chosen.</summary>
    internal bool IsInScene => Hindrance is Hindrance.BossEntrance or Hindrance.SceneDialogue;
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
        (hero.LockTarget ?? hero.SelectTarget) is GActorNpcFight monster && IsWoundedNearby(hero, monster) ? monster : null;

    static bool IsWoundedNearby(GA_Hero hero, GActorNpcFight monster) => monster.ActorInfo is { serverDie: false } info
        && info.RealHp < info.RealMaxHp && MathUtility.DistanceSqrtXZ(hero.Pos, monster.Pos) <= FightRangeSquared;

    /// <summary>Notes what the player has clicked on. If he says that nothing happened, the log shows what the hero was doing.</summary>
    internal void LogClick(string target)
    {
        if (Data.hero is not { } hero) return;
        bool isCasting = hero.SkillMgr.CurCastSkill is { SkillCompelete: false };
        LogBook.Info($"Click on {target}. Hero: {Status}, {hero.State}{(isCasting ? ", uses a skill" : "")}");
    }

    /// <summary>True if the hero stands and waits until the player presses his quest.</summary>
    internal bool IsWaitingForQuest => Hindrance is Hindrance.AutoOff or Hindrance.PlayerMustChoose
        && ControlSource == HeroControlSource.Nobody && StandingSeconds > QuestDelay;
}
