using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The two bosses of midday, one for mounts and one for pets: their state, and the rewards for each rank.</summary>
public class RidingPetBossModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int RIDINGPETBOSS_MAP = MapIds.MountBoss;
    const int ParentRedpoint = 218, BossCount = 2, FullHealth = 100;

    /// <summary>Number of players on the line, and the boss's health in percent.</summary>
    public readonly record struct RidingPetBossLine(int playerCnt, int remainedHP);

    readonly Dictionary<int, bool> m_BossAliceStates = [];
    readonly Dictionary<int, List<RidingPetBossReward>> m_PreviewItems = [];

    /// <summary>The mount boss, then the pet boss.</summary>
    public List<int> BossIDArray { get; private set; } = [];
    public List<int> Boss1RewardIDArray { get; private set; } = [];
    public List<int> Boss2RewardIDArray { get; private set; } = [];
    public Dictionary<int, RidingPetBossLine> RidingPetBossLineDict { get; } = [];

    public readonly Redpoint redpoint = new(ParentRedpoint, 21801);

    public event Action? GetRidingPetBossLineDictAction, onBossStateRefresh;

    public override void Init()
    {
        var row = FuncConfigConfig.Get("QCBOSSID");
        BossIDArray = ParseIds(row?.Numerical1);
        Boss1RewardIDArray = ParseIds(row?.Numerical2);
        Boss2RewardIDArray = ParseIds(row?.Numerical3);
        foreach (var reward in RidingPetBossRewardConfig.GetValues()) m_PreviewItems.GetOrAdd(reward.lineId).Add(reward.Read());
        DailyQuestActionTimer.Instance.RefreshDailyQuestState += UpdateRedpoint;
    }

    public override void UnInit() => DailyQuestActionTimer.Instance.RefreshDailyQuestState -= UpdateRedpoint;

    static List<int> ParseIds(string? cell) => [.. ConfigParse.GetMultipleStr<int>(cell ?? "") ?? []];

    public void OnBeforePlayerDataInitialize() => m_BossAliceStates.Clear();
    public void OnPlayerLoginOk() => UpdateRedpoint();

    /// <c>IsEnd</c> has one bit for each boss. It is set when the boss has been defeated.
    public void ReceivePackage(HAC07_tagGCHorsePetBossInfo record)
    {
        for (int boss = 0; boss < BossCount; boss++) m_BossAliceStates[boss] = (record.IsEnd >> boss & 1) == 0;
        Signals.RaiseEach(onBossStateRefresh);
        UpdateRedpoint();
    }

    public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record)
    {
        if (record.MapID != RIDINGPETBOSS_MAP) return;
        RidingPetBossLineDict.Clear();
        foreach (var line in record.FBLineInfoList ?? [])
            RidingPetBossLineDict[line.FBLineID] = new(line.PlayerCnt, BossLineHealth.GetHealthPercent(line));
        Signals.RaiseEach(GetRidingPetBossLineDictAction);
    }

    public bool IsBossAlive(int index) => m_BossAliceStates.GetValueOrDefault(index);
    public string GetBossName(int index) => NPCConfig.Get(BossIDArray.ElementAtOrDefault(index))?.charName ?? "";
    public int GetBossRemianedHP(int index) => RidingPetBossLineDict.TryGetValue(index, out var line) ? line.remainedHP : FullHealth;

    /// <summary>Rewards for each rank at the current world level. Returns false if the line has no rewards.</summary>
    public bool TryGetPreviewItems(int lineId, [NotNullWhen(true)] out List<RidingPetBossReward>? rewards)
    {
        rewards = m_PreviewItems.TryGetValue(lineId, out var all)
            ? [.. all.Where(static one => one.SatisfyCondition((int)PlayerDatas.Instance.worldLv))] : null;
        return rewards is not null;
    }

    public void UpdateRedpoint()
    {
        var state = DailyQuestModel.Instance.GetQuestState(DailyQuestType.RidingPetActivity);
        redpoint.IsOn = state == DailyQuestModel.DailyQuestState.Normal && (IsBossAlive(0) || IsBossAlive(1));
    }
}
