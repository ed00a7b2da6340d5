using Vexal.UI;
using static DailyQuestType;

/// <summary>
/// Shows a card when a daily activity opens in which the hero can still take part. Each opening is announced once, and only on normal maps, never
/// in a dungeon.
/// </summary>
public partial class ActivityModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum SpecialActivity { None = 1000, FairyBoss, max }

    const int RelatedToMap = 2;

    /// <summary>Activities that are open and whose card the player has already closed.</summary>
    readonly HashSet<int> dismissedActivities = [];

    /// <summary>
    /// Activities to announce; the card shows the first one. Values are ids of <see cref="DailyQuestConfig"/> or of <see
    /// cref="SpecialActivity"/>.
    /// </summary>
    public List<int> activityNotifies { get; } = [];
    public event Action? activityNotifiesChange;

    static PlayerDatas Hero => PlayerDatas.Instance;
    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static bool IsOnNormalMap => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon && !AdventureStage.IsInAdventureStage
        && (Hero.baseData.MapID == MapIds.DemonGround || MapConfig.Get((int)Hero.baseData.MapID) is { MapFBType: 0 });

    public override void Init()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        TimeMgr.Instance.OnMinuteEvent += CheckActivity;
        GetModel<FairyLeagueModel>().onFairyLeagueBattleEvent += CheckActivity;
        Hero.fairyData.OnRefreshFairyBoss += CheckActivity;
    }

    public override void UnInit()
    {
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        TimeMgr.Instance.OnMinuteEvent -= CheckActivity;
        GetModel<FairyLeagueModel>().onFairyLeagueBattleEvent -= CheckActivity;
        Hero.fairyData.OnRefreshFairyBoss -= CheckActivity;
    }

    public void OnBeforePlayerDataInitialize()
    {
        dismissedActivities.Clear();
        ClearNotifies();
    }

    public void OnPlayerLoginOk() => CheckActivity();

    void OnStageLoadFinish()
    {
        if (StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) ClearRobotNames();
        CheckActivity();
    }

    void ClearNotifies()
    {
        activityNotifies.Clear();
        Signals.RaiseEach(activityNotifiesChange);
    }

    public void CheckActivity()
    {
        if (!IsOnNormalMap)
        {
            if (activityNotifies.Count > 0) ClearNotifies();
            return;
        }
        foreach (var row in DailyQuestConfig.GetValues())
            if (GetModel<DailyQuestModel>().TryGetOpenTime(row.ID, out var hours) && !hours.always)
                UpdateActivity(row.ID, hours.InOpenTime() && hours.IsValidServerOpenTime() && IsForHero(row));
        UpdateActivity((int)SpecialActivity.FairyBoss, GetModel<FairyBossModel>().IsFairyBossOpen());
        Signals.RaiseEach(activityNotifiesChange);
    }

    /// <summary>A closed activity can be announced again when it opens the next time.</summary>
    void UpdateActivity(int type, bool open)
    {
        if (!open)
        {
            dismissedActivities.Remove(type);
            activityNotifies.Remove(type);
        }
        else if (!dismissedActivities.Contains(type) && !activityNotifies.Contains(type)) activityNotifies.Add(type);
    }

    static bool IsForHero(DailyQuestConfig row) =>
        row.ID != FairyGrabBoss && !(row.RelatedType == RelatedToMap && row.RelatedID == Hero.baseData.MapID) && !CheckLimit(row);

    /// <summary>True if the hero can't take part.</summary>
    static bool CheckLimit(DailyQuestConfig row)
    {
        bool hasGuild = Hero.fairyData.HasFairy;
        return row.ID switch
        {
            FairyFeast => !hasGuild,
            GuardSky => !hasGuild || GetModel<FairyModel>().completeGuardSky,
            WyTaiChi => VersionConfig.Get().isBanShu,
            FairyLeague => !GetModel<FairyModel>().SatisfyOpenFairyLeagueLv() || !GetModel<FairyLeagueModel>().SatisfyEnterLeague(out _),
            CrossServerPk => !CrossServerOneVsOnePKSeason.Instance.isSatisfyMatch,
            AllianceBoss => !hasGuild || GetModel<AllianceBossModel>().isActivityOver,
            RidingPetActivity => !GetModel<RidingPetBossModel>().IsBossAlive(0) && !GetModel<RidingPetBossModel>().IsBossAlive(1),
            _ => false,
        }
            || (row.UnLockFuncID != 0 && !FuncOpen.Instance.IsFuncOpen(row.UnLockFuncID))
            || GetModel<DailyQuestModel>().GetDailyQuestCompletedTimes(row.ID) >= GetModel<DailyQuestModel>().GetDailyQuestTotalTimes(row.ID);
    }

    /// <summary>Removes the card after the player has closed or used it.</summary>
    public void Release(int type)
    {
        dismissedActivities.Add(type);
        activityNotifies.Remove(type);
        Signals.RaiseEach(activityNotifiesChange);
    }

    /// <summary>
    /// Takes the hero to the activity. Returns false if he can't leave because he is fighting a player or a boss; the card then stays.
    /// </summary>
    public static bool TryGoToActivity(int type)
    {
        string? refusalKey = type == WyTaiChi ? null : Hero.extersion.pkState == 1 ? "PK_Leave"
            : Hero.extersion.bossState == 1 ? "Boss_Leave" : null;
        if (refusalKey is not null)
        {
            SysNotifyMgr.Instance.ShowTip(refusalKey);
            return false;
        }
        if (type == (int)SpecialActivity.FairyBoss) MainScreenButton.OpenWindow("FairyBoss");
        else GetModel<DailyQuestModel>().GotoDailyQuest(type);
        return true;
    }

    /// <summary>Title and icon of an activity that has no row in the table of daily quests.</summary>
    public static bool TryGetSpecialActivityData(int type, out SpecialActivityData data) =>
        GeneralDefine.specialActivities.TryGetValue(type - (int)SpecialActivity.None, out data!);

    public class SpecialActivityData { public string Title = "", Icon = ""; }
}
