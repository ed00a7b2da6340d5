using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The trials: conditions and rewards of each, and the grade that is needed for sweeping.</summary>
public class TrialDungeonModel : Model
{
    public const int TRIALDUNGOEN_MAPID = MapIds.Trial, TRIALEXCHANGE_GUIDE = 91;
    const int Closed = 2, TooFewTokens = 1, Function = FuncIds.TrialDungeons;

    readonly Dictionary<int, Dictionary<int, Item[]>> trialRewardDict = [];
    Dictionary<int, int> trialDungeonPetHorseLevels = [];

    public int trialSweepGradeLimit { get; private set; }

    public override void Init() => ParseConfig();

    void ParseConfig()
    {
        foreach (var row in TrialRewardsConfig.GetValues())
        {
            if (!trialRewardDict.TryGetValue(row.lineId, out var grades)) trialRewardDict[row.lineId] = grades = [];
            if (row.Items.Count > 0) grades[row.grade] = [.. row.Items];
        }
        trialSweepGradeLimit = Numbers.ReadOr<int>(FuncConfigConfig.Get("TrialSweepGradeLimit")?.Numerical1);
        trialDungeonPetHorseLevels = ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("MunekadoLockLimit")?.Numerical2 ?? "") ?? [];
    }

    /// <summary>The required sum of pet grades and mount levels.</summary>
    public int GetDungeonRequirePetHorseLevel(int lineId) => trialDungeonPetHorseLevels.GetValueOrDefault(lineId);
    public int GetPetHorseLevel() => PetModel.Instance._DicPetBack.Values.Sum(static pet => pet.PetClass)
        + MountModel.Instance._DicHorse.Values.Sum(static mount => mount.Lv);

    public bool TryGetTrialRewards(int lineId, int grade, [NotNullWhen(true)] out Item[]? rewards)
    {
        rewards = trialRewardDict.GetValueOrDefault(lineId)?.GetValueOrDefault(grade);
        return rewards is { Length: > 0 };
    }

    public bool CompleteTrialFloor(int lineId) => DungeonModel.Instance.GetGrade(new(TRIALDUNGOEN_MAPID, lineId)) > 0;

    [PublicApi] public void ProcessTrialError(int error)
    {
        if (error == Closed) FuncOpen.Instance.ProcessorFuncErrorTip(Function);
        else if (error == TooFewTokens) SysNotifyMgr.Instance.ShowTip("TrialTokenCountError");
    }
}
