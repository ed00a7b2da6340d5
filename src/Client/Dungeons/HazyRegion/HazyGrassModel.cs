using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>Meadows in the mist: how much grows there still, how much the hero may take, and what each plant gives.</summary>
public partial class HazyGrassModel : Model
{
    static readonly int[] meadows = [MapIds.MoonMeadow, MapIds.LastMeadow, MapIds.MoonMeadowAbroad, MapIds.LastMeadowAbroad];

    /// <summary>By plant, what still stands for everybody there.</summary>
    readonly Dictionary<int, int> npcCounts = [];
    [Tunable("HazyGrassNpcMapItem", Optional = true)] Dictionary<int, int> gives { get; set; } = [];

    public event Action? onNpcCountRefresh;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    /// <summary>What he has picked there: a broken line doesn't let it grow again.</summary>
    static string PickedKey => "HazyGrassPicked_" + PlayerDatas.Instance.PlayerId;

    public static bool IsInDungeon => meadows.Contains(MapUtility.GetDataMapId());

    public override void Init() => TunableReader.Fill(this);

    public int CountOf(int npc) => npcCounts.GetValueOrDefault(npc);
    public bool TryGetItem(int npc, out int item) => gives.TryGetValue(npc, out item);

    public void ReceivePackage(HA714_tagMCNPCCntList record)
    {
        if ((int)record.MapID is not (MapIds.MoonMeadowAbroad or MapIds.LastMeadowAbroad)) return;
        npcCounts.Clear();
        foreach (var one in record.NPCInfoList ?? []) npcCounts[(int)one.NPCID] = (int)one.Cnt;
        Signals.RaiseEach(onNpcCountRefresh);
        if (IsInDungeon && !WindowCenter.Instance.IsOpen<HazyGrassDungeonWin>()) WindowCenter.Instance.Open<HazyGrassDungeonWin>();
    }

    /// <summary>He may still take one of these; if not, he reads why.</summary>
    public bool CanCollect(int npcId)
    {
        if (!IsInDungeon || !TryGetAim(npcId, out var aim) || aim.Value.Value < 1 || aim.Value.Count < aim.Value.Value) return true;
        SysNotifyMgr.Instance.ShowTip("Mist_Enough");
        return false;
    }

    /// <summary>Plants of one aim count together.</summary>
    static bool TryGetAim(int npcId, [NotNullWhen(true)] out DungeonAim? aim)
    {
        aim = DungeonAim.HintOf(Hero.MapID, Hero.dungeonLineId) is { } hint
            ? DungeonAim.Of(hint, lastStays: true).Cast<DungeonAim?>()
                .FirstOrDefault(one => one!.Value.Type == DungeonTargetType.Collect && one.Value.Npcs.Contains(npcId)) : null;
        return aim is not null;
    }

    internal static int[] Picked => [.. (LocalSave.GeStringArray(PickedKey) ?? []).Select(static one => Numbers.ReadOr<int>(one))];
    internal static void Pick(int npc) => LocalSave.SetStringArray(PickedKey, [.. Picked.Append(npc).Select(static one => $"{one}")]);
    /// <summary>The region isn't visited: tomorrow everything has grown again.</summary>
    internal void Forget() => LocalSave.DeleteKey(PickedKey);
}
