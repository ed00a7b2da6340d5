using System.Globalization;
using System.Text.Json;

namespace Vexal.UI;

/// <summary>The dice game. The hero throws six dice, may throw again some times, and gets a reward for the number of sixes.</summary>
public class TaiChiModel : Model, IBeforePlayerDataInitialize
{
    public const int TaiChiDailyTaskID = 12;
    const int OpenTimeId = 7, LevelTooLow = 1, NoTimes = 2;
    const char Six = '6';
    const string NoDice = "0";

    readonly Dictionary<int, DiceReward> diceRewardDict = [];

    public int sumFreeNum { get; private set; }
    public int sumPlayNum { get; private set; }
    /// <summary>One digit for each die; "0" if no dice have been thrown.</summary>
    public string taiChiResultNum { get; private set; } = NoDice;
    /// <summary>The last request that the server has answered, as a number (0 throw, 1 throw again, 2 collect); -1 if there is none.</summary>
    public int diceType { get; private set; } = -1;
    public int useFreeCnt { get; private set; }
    /// <summary>Number of sixes on the table, and number of sixes of the last reward.</summary>
    public int taiChiNum { get; private set; }
    public int getResultNum { get; private set; }
    public bool HasThrown => taiChiResultNum != NoDice;

    public event Action? RefreshTaiChiModel;
    public event Action? GetResultEvent;

    static DailyQuestModel DailyQuests => DailyQuestModel.Instance;

    public override void Init()
    {
        diceRewardDict.Clear();
        sumFreeNum = Numbers.ReadOr<int>(FuncConfigConfig.Get("DiceFreeNum")?.Numerical1);
        sumPlayNum = DailyQuestOpenTimeConfig.Get(OpenTimeId)?.DayTimes ?? 0;
        foreach (var (sixes, row) in RecordReading.ReadStrict<Dictionary<int, RewardText>>(FuncConfigConfig.Get("DiceReward")?.Numerical1 ?? "{}"))
            diceRewardDict[sixes] = row.Read(sixes);
        DailyQuestActionTimer.Instance.RefreshDailyQuestState += RefreshDailyQuestState;
    }

    public override void UnInit() => DailyQuestActionTimer.Instance.RefreshDailyQuestState -= RefreshDailyQuestState;

    public void OnBeforePlayerDataInitialize() => (taiChiNum, diceType, useFreeCnt, taiChiResultNum) = (0, -1, 0, NoDice);

    /// <summary>Closes the game when its opening hours are over.</summary>
    public void RefreshDailyQuestState()
    {
        if (DailyQuests.GetQuestState(TaiChiDailyTaskID) == DailyQuestModel.DailyQuestState.Normal) return;
        WindowCenter.Instance.Close("WytjGameWin");
        WindowCenter.Instance.Close("WytjRulesWin");
    }

    public void SetTaiChiModel(HAB22_tagMCDiceExResult record)
    {
        taiChiResultNum = record.ResultNum.ToString(CultureInfo.InvariantCulture);
        (diceType, useFreeCnt, taiChiNum) = (record.DiceType, record.UseFreeCnt, taiChiResultNum.Count(static die => die == Six));
        Signals.RaiseEach(RefreshTaiChiModel);
        // Dice that wait for their reward keep the activity open.
        DailyQuests.UpdateDailyActionRedpoint(TaiChiDailyTaskID);
    }

    public void GetTaichiResult(int count)
    {
        getResultNum = count;
        Signals.RaiseEach(GetResultEvent);
    }

    public static void SendQuest(DiceRequest request) => GameNetSystem.Instance.SendInfo(new CAB0C_tagCMDiceEx { Type = (byte)request });

    public DiceReward? GetDiceReward(int sixes) => diceRewardDict.GetValueOrDefault(sixes);

    /// <summary>The experience depends on the hero's level.</summary>
    public static long GetDiceRewardExp(string formula) =>
        formula == "" ? 0 : Equation.Calculate<long>(formula, ("reExp", PlayerLVConfig.Get(PlayerDatas.Instance.baseData.LV)?.ReExp ?? 0));

    public static int RequiredLevel => FuncOpenLVConfig.Get(DailyQuestConfig.Get(TaiChiDailyTaskID)?.UnLockFuncID ?? 0)?.LimitLV ?? 0;

    /// <summary>Returns true if the hero can't play now. <c>error</c> says why.</summary>
    public static bool CheckEnterError(out int error)
    {
        bool hasTimes = DailyQuests.GetDailyQuestCompletedTimes(TaiChiDailyTaskID) < DailyQuests.GetDailyQuestTotalTimes(TaiChiDailyTaskID);
        error = PlayerDatas.Instance.baseData.LV < RequiredLevel ? LevelTooLow : hasTimes || TaiChiModel.Instance.HasThrown ? 0 : NoTimes;
        return error != 0;
    }

    /// <summary>A reward as the settings write it in JSON.</summary>
    sealed class RewardText
    {
        public object? exp { get; set; }
        public int gold { get; set; }
        public int[]? item { get; set; }

        internal DiceReward Read(int sixes) =>
            new(sixes, exp?.ToString() ?? "", gold, item is [var id, ..] and { Length: > 1 } ? id : 0, item is [_, var count, ..] ? count : 0);
    }
}

/// <summary>Requests of the dice game: throw all dice, throw the dice again that don't show a six, collect the reward.</summary>
public enum DiceRequest : byte { Throw, ThrowAgain, Collect }

public enum TaiChiRewardType { box, gold, exp }

/// <summary>Reward for a number of sixes.</summary>
public record DiceReward(int taiChiNum, string exp, int gold, int itemID, int itemCount)
{
    const int ExpIconItem = 2199, GoldIconItem = 2100;

    /// <summary>
    /// Returns one part of the reward: the item, the gold or the experience. The item id is 0 if the reward doesn't have this part.
    /// </summary>
    public (int Item, long Count) GetPart(TaiChiRewardType part) => part switch
    {
        TaiChiRewardType.box => (itemID, itemCount),
        TaiChiRewardType.gold => (gold > 0 ? GoldIconItem : 0, gold),
        TaiChiRewardType.exp => (exp != "" ? ExpIconItem : 0, TaiChiModel.GetDiceRewardExp(exp)),
        _ => default,
    };
}
