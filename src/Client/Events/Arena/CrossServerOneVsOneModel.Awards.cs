namespace Vexal.UI;

// Daily rewards for duels, and the red points of the arena.
public partial class CrossServerOneVsOneModel
{
    public const int CrossOneVsOneRedKey = 21301, CrossArenaRedKey = 2130101, CrossDayAwardsRedKey = 21301011, CrossMatchRedKey = 21301012,
        CrossHonorStoreRedKey = 2130104;

    /// <summary>A daily reward for a number of duels won or fought.</summary>
    public class AwardType(DuelRules.Award award)
    {
        public const int ForWins = 1, ForFights = 2;

        public enum CompleteProgress { Completed, UnCompleted, AlreadyReceived }

        public int type => award.ForWins ? ForWins : ForFights;
        /// <summary>Bit in the server's record of claimed rewards.</summary>
        public int index => award.Index;
        /// <summary>Number of duels needed.</summary>
        public int num => award.Count;
        public List<Item> awardItems => award.Items;
        public int curCompletedNum { get; private set; }
        public bool IsReceived { get; internal set; }
        public CompleteProgress progress { get; private set; } = CompleteProgress.UnCompleted;

        public void SetCompletedNum(int count)
        {
            curCompletedNum = IsReceived ? num : count;
            progress = IsReceived ? CompleteProgress.AlreadyReceived : count < num ? CompleteProgress.UnCompleted : CompleteProgress.Completed;
        }
    }

    public readonly Redpoint crossOneVsOneRedpoint = new(CrossServerUtility.CrossServerRedKey, CrossOneVsOneRedKey);
    public readonly Redpoint crossArenaRedpoint = new(CrossOneVsOneRedKey, CrossArenaRedKey);
    public readonly Redpoint crossDayAwardsRedpoint = new(CrossArenaRedKey, CrossDayAwardsRedKey);
    public readonly Redpoint crossMatchRedpoint = new(CrossArenaRedKey, CrossMatchRedKey);
    public readonly Redpoint crossHonorStoreRedpoint = new(CrossOneVsOneRedKey, CrossHonorStoreRedKey);

    public List<AwardType> dayAwardTypelist { get; private set; } = [];

    public event Action? UpdateDayAwardsEvent;

    void CreateDayAwards() => dayAwardTypelist = Rules.Awards.ConvertAll(static award => new AwardType(award));

    /// <summary>Rewards that can be claimed come first, then unfinished ones, then claimed ones.</summary>
    public List<AwardType> GetDayAwardsList()
    {
        dayAwardTypelist.Sort(CompareByCompleteProgress);
        return dayAwardTypelist;
    }

    public int CompareByCompleteProgress(AwardType a, AwardType b) => (a.progress, a.type, a.num).CompareTo((b.progress, b.type, b.num));

    public void UpdateDayAwardState()
    {
        foreach (var award in dayAwardTypelist)
        {
            bool wins = award.type == AwardType.ForWins;
            var kind = wins ? CrossRealmPKAwardStateEnum.DayWinCountAwardState : CrossRealmPKAwardStateEnum.DayPKCountAwardState;
            award.IsReceived = Rewards.IsAwardState(kind, award.index);
            award.SetCompletedNum(wins ? OwnInfo.DayWinCount : OwnInfo.DayPKCount);
        }
        Signals.RaiseEach(UpdateDayAwardsEvent);
        UpdateCrossDayAwardsRedpoint();
    }

    public void UpdateCrossDayAwardsRedpoint()
    {
        SetRedPoint(crossDayAwardsRedpoint, dayAwardTypelist.Exists(static award => award.progress == AwardType.CompleteProgress.Completed));
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    public void UpdateCrossMatchRedpoint()
    {
        SetRedPoint(crossMatchRedpoint, Season.isSatisfyMatch && OwnInfo.GetDayRemainNum() > 0);
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    static void SetRedPoint(Redpoint point, bool on) => point.IsOn = on;
}
