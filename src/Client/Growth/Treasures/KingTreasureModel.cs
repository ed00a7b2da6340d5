using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// Treasures of the arena seasons. Their attributes depend on the hero's result in that season, and only a few can be worn at once.
/// </summary>
public partial class KingTreasureModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>States of a treasure's season.</summary>
    public const int NotStarted = 0, Running = 1, Over = 2;
    const int OwnRewardLevel = -1, Special = 2;

    /// <summary>Attributes of a treasure at one reward level.</summary>
    public sealed record Division(int division, OrderedDictionary<int, int> basePropertys, OrderedDictionary<int, int> specialPropertys)
    {
        public IEnumerable<KeyValuePair<int, int>> All => [.. basePropertys, .. specialPropertys];
    }

    Dictionary<int, int> treasureSeasonDict = [];
    readonly Dictionary<(int Treasure, int Grade), Division> treasureDivisionDict = [];
    readonly HashSet<int> wornTreasures = [];

    public int wearCountLimit { get; private set; }
    public string scoreFormula { get; private set; } = "";

    public event Action? treasureWearRefresh;

    static TreasureModel Treasures => TreasureModel.Instance;
    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOneModel ArenaModel => CrossServerOneVsOneModel.Instance;

    public override void Init()
    {
        var rules = FuncConfigConfig.Get("MagicWeaponOfKing");
        treasureSeasonDict = ConfigParse.GetDic<int, int>(rules?.Numerical1) ?? [];
        (wearCountLimit, scoreFormula) = (Numbers.ReadOr<int>(rules?.Numerical2), FuncConfigConfig.Get("KingTreasureScore")?.Numerical1 ?? "");
        foreach (var row in KingTreasureConfig.GetValues())
        {
            var division = treasureDivisionDict[(row.MWID, row.LV)] = new(row.LV, [], []);
            foreach (var (property, value) in row.Attributes)
                (PlayerPropertyConfig.Get(property)?.type == Special ? division.specialPropertys : division.basePropertys)[property] = value;
        }
    }

    public void OnBeforePlayerDataInitialize() => wornTreasures.Clear();
    public void OnPlayerLoginOk() => Signals.RaiseEach(treasureWearRefresh);

    public bool TryGetSeason(int treasureId, out int season) => treasureSeasonDict.TryGetValue(treasureId, out season);
    public bool TryGetDivision(int treasureId, int divisionLevel, [NotNullWhen(true)] out Division? division) =>
        treasureDivisionDict.TryGetValue((treasureId, divisionLevel), out division);

    /// <summary>Attributes for the hero's own result in the treasure's season, or null if there is none.</summary>
    public Division? GetOwnDivision(int treasureId) =>
        TryGetSeason(treasureId, out int season) && ArenaModel.TryGetOneVsOneHistory(season, out var history)
            && TryGetDivision(treasureId, history.rewardLevel, out var division) ? division : null;

    public bool IsWear(int treasureId) => wornTreasures.Contains(treasureId);
    public int GetWearTreasureCount() => Treasures.GetTreasureCategory(TreasureCategory.King)?.Count(IsWear) ?? 0;

    /// <summary>Treasures of past seasons, the current and the next one.</summary>
    public List<int> GetDisplayList() => (Treasures.GetTreasureCategory(TreasureCategory.King) ?? [])
        .FindAll(one => TryGetSeason(one, out int season) && (season <= Season.SeasonID + 1 || IsOwned(one)));

    static bool IsOwned(int treasureId) => Treasures.TryGetTreasure(treasureId, out var treasure) && treasure.state == TreasureState.Collected;

    public int GetSeasonState(int treasureId)
    {
        if (!TryGetSeason(treasureId, out int season)) return NotStarted;
        // Season numbers start again after the last one. An owned treasure of a later season comes from the previous round.
        if (season > Season.SeasonID) return IsOwned(treasureId) ? Over : NotStarted;
        return season < Season.SeasonID || Season.SeasonState == CrossServerOneVsOnePKSeason.Ended ? Over
            : Season.SeasonState == CrossServerOneVsOnePKSeason.Running ? Running : NotStarted;
    }

    /// <summary>Returns whether the player can view the treasure. If its season hasn't started, shows a notice.</summary>
    public bool CheckCanView(int treasureId)
    {
        if (GetSeasonState(treasureId) != NotStarted) return GetDisplayList().Contains(treasureId);
        SysNotifyMgr.Instance.ShowTip("TreasureOneVsOneSeasonNotStart");
        return false;
    }

    /// <param name="rewardLevel">Reward level, or -1 for the hero's own.</param>
    public int GetSeasonScore(int treasureId, int rewardLevel)
    {
        var division = rewardLevel == OwnRewardLevel ? GetOwnDivision(treasureId) : treasureDivisionDict.GetValueOrDefault((treasureId, rewardLevel));
        if (division is null || scoreFormula.Length == 0) return 0;
        var sum = new Equation();
        foreach (var (property, value) in division.All) if (PlayerPropertyConfig.Get(property) is { } row) sum.AddKeyValue(row.Parameter, value);
        return sum.Eval<int>(scoreFormula);
    }

    /// <summary>The wear limit as a word, for texts.</summary>
    internal string WearLimitText => Language.Get(wearCountLimit == 2 ? "Num_CHS_Two" : $"Num_CHS_{wearCountLimit}");

    public void TryWearTreasure(int treasureId)
    {
        if (TreasureConfig.Get(treasureId) is not { Category: (int)TreasureCategory.King } || !IsOwned(treasureId)) return;
        if (!IsWear(treasureId) && GetWearTreasureCount() >= wearCountLimit) SysNotifyMgr.Instance.ShowTip("KingTreasureWearLimit", WearLimitText);
        else GameNetSystem.Instance.SendInfo(new CA51D_tagCMWearMagicWeapon { MWID = (uint)treasureId, State = (byte)(IsWear(treasureId) ? 0 : 1) });
    }

    public void OnReceivePackage(HA352_tagMCMagicWeaponLVInfo record)
    {
        foreach (var weaponInfo in record.InfoList ?? [])
        {
            if (TreasureConfig.Get((int)weaponInfo.MWID) is not { Category: (int)TreasureCategory.King } row) continue;
            if (weaponInfo.IsWear == 1) wornTreasures.Add(row.ID); else wornTreasures.Remove(row.ID);
        }
        Signals.RaiseEach(treasureWearRefresh);
    }
}

/// <summary>Data for the window that shows an item's season treasure with its attributes.</summary>
public class KingTreasureShowModel : Model
{
    public int treasureId { get; private set; }
    public KingTreasureItemConfig? kingTreasureItemConfig { get; private set; }
    public string treasureSource { get; private set; } = "";
    public string effectDes { get; private set; } = "";

    static string GetAttributeLine(KeyValuePair<int, int> property)
    {
        var row = PlayerPropertyConfig.Get(property.Key)!;
        string line = $"{row.Name} +{PlayerPropertyConfig.GetValueDescription(property.Key, property.Value)}";
        return row.type == 2 ? $"<color=#ec4bf6>{line}</color>" : $"<color=#fff4cd>{line}</color>";
    }

    public void SetInitData(int itemId)
    {
        kingTreasureItemConfig = KingTreasureItemConfig.Get(itemId);
        if (kingTreasureItemConfig is not { } itemRow || ItemConfig.Get(itemId) is not { } item) return;
        (treasureId, treasureSource, effectDes) = (item.EffectValueA1, itemRow.description, "");
        if (!KingTreasureModel.Instance.TryGetDivision(treasureId, itemRow.rewardLevel, out var division)) return;
        effectDes = string.Join('\n', division.All.Where(static one => PlayerPropertyConfig.Has(one.Key)).Select(GetAttributeLine));
        WindowCenter.Instance.Open<KingTreasureShowWin>();
    }
}
