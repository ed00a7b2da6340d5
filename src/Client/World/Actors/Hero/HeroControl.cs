using Vexal.UI;

/// <summary>Who decides at this moment what the hero does.</summary>
public enum HeroLeader { Nobody, Hand, Player, Quest, Automatic }

/// <summary>
/// Says who leads the hero, and chooses what he does when nobody leads him. The player's hand comes first, then the automatic fight, then a
/// trip that the player or a quest has ordered. A trip ends when the hero arrives, by another order, by his death, when the server refuses it,
/// or after three vain tries.
/// </summary>
public sealed class HeroControl : Singleton<HeroControl>
{
    /// <summary>Seconds that the hero stands idle before he goes on with a trip, with his quest, and before he fights where the map wants it.</summary>
    const float TripAfter = 0.5f, QuestAfter = 1.5f, ForcedFightAfter = 6;
    /// <summary>Seconds between two tries to set out for the quest.</summary>
    const float QuestEvery = 4;
    /// <summary>Seconds since the player's last input until the hero answers small hits, and until he looks for a fight.</summary>
    const float DefendAfter = 5, FightAfter = 60;
    /// <summary>Seconds in which the server brings the hero to another place of this map, and after which it will not bring him to another map.</summary>
    const float ServerAnswers = 3, ServerTimeout = 10;
    /// <summary>How often a trip is tried again when the hero comes no step farther.</summary>
    const int MostTries = 3;
    /// <summary>Squared: a player may walk his hero so far aside, and the quest still goes on.</summary>
    const float Aside = 225;
    /// <summary>From this level on a new hero follows no quest until his player has chosen one.</summary>
    const int GrownUp = 40;

    uint m_KnownPlayer;
    /// <summary>Real times: since when the hero stands idle, and when he may set out for his quest or go on with a trip.</summary>
    float m_IdleSince, m_QuestAt, m_TripAt;
    int m_Tries;
    Vector3 m_TriedFrom;
    /// <summary>Where the player took the hero in hand; none while something else leads him.</summary>
    Vector3? m_SteeredFrom;

    static MapTransferUtility Travel => MapTransferUtility.Instance;
    static TaskModel Quests => TaskModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>Real time at which the player last steered, used a skill or ended the automatic fight.</summary>
    public float LastInputTime { get; private set; }
    /// <summary>The player has chosen the hero's way: no quest leads him until one is pressed again.</summary>
    public bool IsFreeOfQuests { get; private set; }
    /// <summary>The link that is followed now belongs to a quest.</summary>
    internal bool FollowsQuest { get; private set; }

    public HeroLeader Leader => Data.hero is { } hero ? LeaderOf(hero) : HeroLeader.Nobody;

    HeroLeader LeaderOf(GA_Hero hero)
    {
        if (UserInputHandler.isTouched || hero.aiHandler.IsPause()) return HeroLeader.Hand;
        if (hero.aiHandler.IsAuto()) return HeroLeader.Automatic;
        if (hero.aiHandler.currentType == E_HeroAIType.KillUntilDie) return HeroLeader.Player;
        if (!Travel.IsOnTrip && hero.State != E_ActorState.AutoRun) return HeroLeader.Nobody;
        return IsFreeOfQuests ? HeroLeader.Player : HeroLeader.Quest;
    }

    /// <summary>The player has left the hero alone, who then defends himself against small hits, too.</summary>
    internal bool IsUnattended => Leader == HeroLeader.Nobody && Clocks.Real - LastInputTime > DefendAfter;

    internal void Update(GA_Hero hero)
    {
        bool isBetweenMaps = GA_Hero.s_MapSwitching || StageLoad.Instance.isLoading;
        if (isBetweenMaps || !hero.IsIdle()) m_IdleSince = Clocks.Real;
        if (hero.ActorInfo.serverDie && Travel.IsOnTrip) Travel.Clear();
        if (isBetweenMaps || hero.ActorInfo.serverDie || DTCB105_tagMCPlayerWallow.forceOffLine) return;
        WatchWalk(hero);
        var leader = LeaderOf(hero);
        if (leader is HeroLeader.Player or HeroLeader.Quest && Travel.IsOnTrip) GoOnWithTrip(hero);
        bool isFree = leader == HeroLeader.Nobody;
        if (!isFree || !QuestWaits(hero)) m_QuestAt = Clocks.Real + QuestAfter;
        else if (Clocks.Real >= m_QuestAt)
        {
            m_QuestAt = Clocks.Real + QuestEvery;
            Quests.TaskMove(Quests.QuestInHand);
            return;
        }
        if (isFree && (MustFight(hero) || MayFight(hero))) hero.Behaviour.StartHandupAI();
    }

    /// <summary>After a hit, a spell or a gate the hero sets out again.</summary>
    void GoOnWithTrip(GA_Hero hero)
    {
        float idle = Clocks.Real - m_IdleSince;
        if (idle > ServerTimeout) Travel.GiveUp();
        if (idle < TripAfter || Clocks.Real < m_TripAt || !Travel.MayGoOn(hero)) return;
        m_Tries = MathUtility.DistanceSqrtXZ(hero.Pos, m_TriedFrom) > 1 ? 1 : m_Tries + 1;
        m_TriedFrom = hero.Pos;
        m_IdleSince = Clocks.Real;
        if (m_Tries <= MostTries) { Travel.GoOn(); return; }
        m_Tries = 0;
        Travel.Clear();
    }

    bool QuestWaits(GA_Hero hero) => Clocks.Real - LastInputTime > Quests.TaskAutoTime && (hero.IsIdle() || hero.IsDaZuo())
        && Data.extersion.bossState != 1 && !hero.IsDungeon() && IsUndisturbed && Quests.IsTaskMove() && !WindowCenter.Instance.IsOpen("VipExperienceWin");

    /// <summary>On some maps the hero fights by himself from the start.</summary>
    bool MustFight(GA_Hero hero) => GA_Hero.forceAutoFight && Clocks.Real - m_IdleSince > ForcedFightAfter
        && !BossShowModel.BossShowing && !CrossServerUtility.IsCrossServerOneVsOne() && !IsInPeace(hero);

    bool MayFight(GA_Hero hero) => Clocks.Real - LastInputTime > FightAfter && IsUndisturbed && !IsInPeace(hero) && !hero.IsDaZuo()
        && !AdventureStage.IsInAdventureStage && !ClientDungeonStageUtility.isClientDungeon
        && (hero.IsDungeon() || !Quests.GoesOnByItself && TaskModel.IsWorldFree)
        && HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp);

    static bool IsUndisturbed => !NewBieCenter.Instance.inGuiding && TaskModel.IsOPenAutoResolve();
    static bool IsInPeace(GA_Hero hero) => MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.Peaceful);

    /// <summary>A monster that is only marked is no fight.</summary>
    static bool IsFighting(GA_Hero hero) => hero.aiHandler.IsAuto()
        || (hero.LockTarget ?? hero.SelectTarget) is GActorNpcFight { ActorInfo: { serverDie: false } info } && info.RealHp < info.RealMaxHp;

    /// <summary>If the player walks his hero far away, also in several short walks, no quest fetches him back.</summary>
    void WatchWalk(GA_Hero hero)
    {
        if (m_SteeredFrom is not { } start) return;
        if (IsFighting(hero) || hero.IsDungeon() || Travel.IsOnTrip) m_SteeredFrom = null;
        else if (MathUtility.DistanceSqrtXZ(start, hero.Pos) > Aside) ObeyPlayer();
    }

    /// <summary>The player touches the stick, or lets go of it.</summary>
    internal void OnSteered(GA_Hero hero)
    {
        NoteInput();
        m_SteeredFrom ??= hero.Pos;
    }

    /// <summary>The player sends the hero to a place on the ground; in a fight he only steps aside.</summary>
    internal void OnSentToGround(GA_Hero hero)
    {
        NoteInput();
        if (!IsFighting(hero)) ObeyPlayer();
    }

    internal void NoteInput() => LastInputTime = Clocks.Real;

    /// <summary>The automatic fight has ended: whatever follows waits as after an input.</summary>
    internal void OnFightStopped() => LastInputTime = m_IdleSince = Clocks.Real;

    /// <summary>The server was asked to bring the hero somewhere: he doesn't set out on foot meanwhile.</summary>
    internal void WaitForServer() => m_TripAt = Clocks.Real + ServerAnswers;

    /// <summary>The player has sent the hero somewhere, or has closed a talk. What a quest's own links do doesn't count.</summary>
    internal void ObeyPlayer()
    {
        if (FollowsQuest) return;
        IsFreeOfQuests = true;
        m_SteeredFrom = null;
    }

    /// <summary>The player has chosen his quests again, by a press on one or by an answer.</summary>
    internal void ObeyQuest()
    {
        IsFreeOfQuests = false;
        if (IsStranger) LocalSave.SetBool(KnownKey, true);
    }

    internal void FollowQuestLink(Action link)
    {
        ObeyQuest();
        FollowsQuest = true;
        try { link(); }
        finally { FollowsQuest = false; }
    }

    static string KnownKey => $"QuestsFollowed{Data.PlayerId}";
    static bool IsStranger => Data.baseData.LV >= GrownUp && !LocalSave.GetBool(KnownKey, false);

    /// <summary>Once for each hero: a reconnect changes nothing of what his player wants.</summary>
    internal void OnLogin()
    {
        if (m_KnownPlayer == Data.PlayerId) return;
        m_KnownPlayer = Data.PlayerId;
        IsFreeOfQuests = IsStranger;
    }
}
