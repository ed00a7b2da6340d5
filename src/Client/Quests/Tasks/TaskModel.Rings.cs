using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>The reward that a ring of quests has gathered so far.</summary>
public sealed class RunTaskAwardRecord { public int Num, AwardState; }

// Rings of quests: bounties, and rounds of guild quests. Each complete ring gives a reward.
public partial class TaskModel
{
    const int BountyQuestType = QuestKinds.Bounty, GuildQuestType = QuestKinds.GuildQuest, RingLength = 10;

    public readonly Dictionary<int, RunTaskAwardRecord> AwardRecordDic = [];
    public int BountyRewardsNumber { get; private set; }
    public int OnFairyAuNumber { get; private set; }
    /// <summary>True while the player is paying to complete quests of a ring. The hero doesn't set out until the window closes.</summary>
    public bool BountyMotionBool { get; set; }
    public bool FairyAuBool { get; set; }

    /// <summary>Passes the reward of the ring, and whether it can be claimed.</summary>
    public static event Action<int, int>? Event_BountyRewards, Event_FairyAuReward;

    public void RunTaskAwarInfo(HA708_tagMCRunTaskAwardInfo record)
    {
        foreach (var info in record.InfoList ?? [])
        {
            int amount = (int)info.Num;
            AwardRecordDic[info.Type] = new() { Num = amount, AwardState = info.AwardState };
            if (info.Type == GuildQuestType)
            {
                OnFairyAuNumber = amount;
                Signals.RaiseEach(Event_FairyAuReward, amount, info.AwardState);
            }
            else if (info.Type == BountyQuestType)
            {
                BountyRewardsNumber = amount;
                Signals.RaiseEach(Event_BountyRewards, amount, info.AwardState);
            }
        }
    }

    /// <summary>If the player has chosen a ring, the choice passes on to each new quest of it. The reward of a full ring comes first.</summary>
    void ChooseNextOfRing(int id, int state)
    {
        if (state != Running || GetRing(id) is not { } ring || GetRing(ChosenQuest) != ring) return;
        // The main quest may have called the hero between the two, for example at a new level.
        if (id != ChosenQuest && !IsRingRewardDue(id)) Control.CancelSetOut();
        LocalSave.SetInt(FollowedKey, ChosenQuest = id);
    }

    /// <summary>Called when the player has answered in a dialogue. If it belongs to a ring, he has chosen that ring.</summary>
    internal void OnAnswered(int questId)
    {
        // If he presses the button twice, the next quest of the ring is already chosen.
        if (GetRing(questId) is not { } ring || ring == GetRing(ChosenQuest)) { Control.ResumeQuests(); return; }
        Choose(questId);
    }

    /// <summary>The type of the quests of a ring; null if the quest belongs to none.</summary>
    static int? GetRing(int id) => PyTaskConfig.Get(id)?.type switch
    {
        BountyQuestType or QuestKinds.BountyOffer => BountyQuestType,
        GuildQuestType or QuestKinds.GuildQuestOffer => GuildQuestType,
        _ => null,
    };

    /// <summary>True if the player must first claim the reward of a complete ring. Until then its next quest makes no progress.</summary>
    bool IsRingRewardDue(int questId) => BountyDic.ContainsKey(questId) && TaskAllocation.Instance.ForRingNumber() == RingLength
        || FairyAuDic.ContainsKey(questId) && TaskAllocation.Instance.FairyAuNumber() == RingLength;

    /// <summary>Opens the window in which the player claims the reward of the quest's ring.</summary>
    void OpenRingReward(int questId)
    {
        if (BountyDic.ContainsKey(questId))
        {
            if (!Windows.IsOpen<TaskWin>()) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.BountyInterface);
            return;
        }
        Windows.Close<MainInterfaceWin>();
        Windows.Open<FairyAuTaskWin>(forceSync: true);
    }

    /// <summary>After the last quest of a ring the hero goes to a hunting ground.</summary>
    void TaskTerminationToHangUp(int id, int state)
    {
        if (state != Running) return;
        bool isBountyRingDone = id == BOUNTYTASK && !BountyMotionBool && TaskAllocation.Instance.ForRingAllNumber() != 10;
        if (!isBountyRingDone && (id != FAIRYAUTASK || FairyAuBool || TaskAllocation.Instance.FairyAuAllNumber() != 70)) return;
        if (MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint()) is { } huntingGround)
            MapTransferUtility.Instance.MoveToNPC(huntingGround.NPCID, 0, false);
    }

    public void DailyBountyMove() => DailyMove(QuestKinds.BountyOffer, BountyDic);
    [PublicApi] public void DailyFairyTaskMove() => DailyMove(QuestKinds.GuildQuestOffer, FairyAuDic);

    void DailyMove(int offerType, Dictionary<int, MissionDetailDates> ring)
    {
        var next = SpecialTask.Values.FirstOrDefault(task => task.Type == offerType && task.MissionState != Done)
            ?? ring.Values.FirstOrDefault(static task => task.MissionState is Running or CanBeHandedIn);
        if (next is not null) SetOut(next.ID);
    }

    /// <summary>Rewards of a round of guild quests, by job.</summary>
    public ImpactRankModel.RankAwardItem GetRunTaskRward()
    {
        const int unknownAmountItem = 2301;
        var row = FuncConfigConfig.Get("RunTaskAward");
        var rewards = ItemCells.ReadByJob(row?.Numerical3);
        foreach (int job in KeyedCells.Read(row?.Numerical4, static _ => 0).Keys)
        {
            rewards.TryAdd(job, []);
            rewards[job].Add(new(unknownAmountItem, 0));
        }
        return new(rewards);
    }
}
