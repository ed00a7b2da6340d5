using Vexal.UI;
using static DailyQuestType;

/// <summary>
/// Shows a card when a daily activity opens in which the hero can still take part. Each opening is announced once, and only on normal maps, never
/// in a dungeon.
/// </summary>
public partial class ActivityModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum SpecialActivity { None = 1000, FairyBoss, max }

    const int ByMap = 2;

    /// <summary>Activities that are open and whose card the player has already closed.</summary>
    readonly HashSet<int> told = [];

    /// <summary>
    /// Activities to announce; the card shows the first one. Values are ids of <see cref="DailyQuestConfig"/> or of <see
    /// cref="SpecialActivity"/>.
    /// </summary>
    public List<int> activityNotifies { get; } = [];
    public event Action? activityNotifiesChange;

    static PlayerDatas Hero => PlayerDatas.Instance;
    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static bool IsOutside => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon && !AdventureStage.IsInAdventureStage
        && (Hero.baseData.MapID == MapIds.DemonGround || MapConfig.Get((int)Hero.baseData.MapID) is { MapFBType: 0 });

    public override void Init()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        TimeMgr.Instance.OnMinuteEvent += CheckActivity;
        Of<FairyLeagueModel>().onFairyLeagueBattleEvent += CheckActivity;
        Hero.fairyData.OnRefreshFairyBoss += CheckActivity;
    }

    public override void UnInit()
    {
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        TimeMgr.Instance.OnMinuteEvent -= CheckActivity;
        Of<FairyLeagueModel>().onFairyLeagueBattleEvent -= CheckActivity;
        Hero.fairyData.OnRefreshFairyBoss -= CheckActivity;
    }

    public void OnBeforePlayerDataInitialize()
    {
        told.Clear();
        Empty();
    }

    public void OnPlayerLoginOk() => CheckActivity();

    void OnStageLoadFinish()
    {
        if (StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) ForgetNames();
        CheckActivity();
    }

    void Empty()
    {
        activityNotifies.Clear();
        Signals.RaiseEach(activityNotifiesChange);
    }

    public void CheckActivity()
    {
        if (!IsOutside)
        {
            if (activityNotifies.Count > 0) Empty();
            return;
        }
        foreach (var row in DailyQuestConfig.GetValues())
            if (Of<DailyQuestModel>().TryGetOpenTime(row.ID, out var hours) && !hours.always)
                Look(row.ID, hours.InOpenTime() && hours.IsValidServerOpenTime() && IsForHero(row));
        Look((int)SpecialActivity.FairyBoss, Of<FairyBossModel>().IsFairyBossOpen() && UILoader.HasWindow("FairyBoss"));
        Signals.RaiseEach(activityNotifiesChange);
    }

    /// <summary>A closed activity can be announced again when it opens the next time.</summary>
    void Look(int type, bool open)
    {
        if (!open)
        {
            told.Remove(type);
            activityNotifies.Remove(type);
        }
        else if (!told.Contains(type) && !activityNotifies.Contains(type)) activityNotifies.Add(type);
    }

    static bool IsForHero(DailyQuestConfig row) =>
        row.ID != FairyGrabBoss && DailyQuestModel.HasPlace(row.ID)
            && !(row.RelatedType == ByMap && row.RelatedID == Hero.baseData.MapID) && !CheckLimit(row);

    static bool CheckLimit(DailyQuestConfig row)
    {
        bool hasGuild = Hero.fairyData.HasFairy;
        return row.ID switch
        {
            FairyFeast => !hasGuild,
            GuardSky => !hasGuild || Of<FairyModel>().completeGuardSky,
            WyTaiChi => VersionConfig.Get().isBanShu,
            FairyLeague => !Of<FairyModel>().SatisfyOpenFairyLeagueLv() || !Of<FairyLeagueModel>().SatisfyEnterLeague(out _),
            CrossServerPk => !CrossServerOneVsOnePKSeason.Instance.isSatisfyMatch,
            AllianceBoss => !hasGuild || Of<AllianceBossModel>().isActivityOver,
            RidingPetActivity => !Of<RidingPetBossModel>().IsBossAlive(0) && !Of<RidingPetBossModel>().IsBossAlive(1),
            _ => false,
        }
            || (row.UnLockFuncID != 0 && !FuncOpen.Instance.IsFuncOpen(row.UnLockFuncID))
            || Of<DailyQuestModel>().GetDailyQuestCompletedTimes(row.ID) >= Of<DailyQuestModel>().GetDailyQuestTotalTimes(row.ID);
    }

    /// <summary>Removes the card after the player has closed or used it.</summary>
    public void Release(int type)
    {
        told.Add(type);
        activityNotifies.Remove(type);
        Signals.RaiseEach(activityNotifiesChange);
    }

    /// <summary>
    /// Takes the hero to the activity. Returns false if he can't leave because he is fighting a player or a boss; the card then stays.
    /// </summary>
    public static bool Go(int type)
    {
        string? holds = type == WyTaiChi ? null : Hero.extersion.pkState == 1 ? "PK_Leave"
            : Hero.extersion.bossState == 1 ? "Boss_Leave" : null;
        if (holds is not null)
        {
            SysNotifyMgr.Instance.ShowTip(holds);
            return false;
        }
        if (type == (int)SpecialActivity.FairyBoss) HudDoor.Lead("FairyBoss");
        else Of<DailyQuestModel>().GotoDailyQuest(type);
        return true;
    }

    /// <summary>Title and icon of an activity that has no row in the table of daily quests.</summary>
    public static bool TryGetSpecialActivityData(int type, out SpecialActivityData data) =>
        GeneralDefine.specialActivities.TryGetValue(type - (int)SpecialActivity.None, out data!);

    public class SpecialActivityData { public string Title = "", Icon = ""; }
}
