using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The herb fields of the hazy region: how many plants are left, how many the hero can take, and what each gives.</summary>
public partial class HazyGrassModel : Model
{
    static readonly int[] fieldMaps = [MapIds.HazyHerbField1Client, MapIds.HazyHerbField2Client, MapIds.HazyHerbField1, MapIds.HazyHerbField2];

    /// <summary>Number of plants left for all players, by the plant's NPC id.</summary>
    readonly Dictionary<int, int> npcCounts = [];
    [Tunable("HazyGrassNpcMapItem", IsOptional = true)] Dictionary<int, int> itemsByNpc { get; set; } = [];

    public event Action? onNpcCountRefresh;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    /// <summary>The plants that the hero has gathered are saved on the device, so that a reconnect doesn't bring them back.</summary>
    static string PickedKey => "HazyGrassPicked_" + PlayerDatas.Instance.PlayerId;

    public static bool IsInDungeon => fieldMaps.Contains(MapUtility.GetDataMapId());

    public override void Init() => TunableReader.Fill(this);

    public int GetCountLeft(int npc) => npcCounts.GetValueOrDefault(npc);
    public bool TryGetItem(int npc, out int item) => itemsByNpc.TryGetValue(npc, out item);

    public void ReceivePackage(HA714_tagMCNPCCntList record)
    {
        if ((int)record.MapID is not (MapIds.HazyHerbField1 or MapIds.HazyHerbField2)) return;
        npcCounts.Clear();
        foreach (var cntInfo in record.NPCInfoList ?? []) npcCounts[(int)cntInfo.NPCID] = (int)cntInfo.Cnt;
        Signals.RaiseEach(onNpcCountRefresh);
        if (IsInDungeon && !WindowCenter.Instance.IsOpen<HazyGrassDungeonWin>()) WindowCenter.Instance.Open<HazyGrassDungeonWin>();
    }

    /// <summary>Returns false and shows a tip if the hero has already taken as many of these plants as he may.</summary>
    public bool CanCollect(int npcId)
    {
        if (!IsInDungeon || !TryGetGoal(npcId, out var goal) || goal.Value.Value < 1 || goal.Value.Count < goal.Value.Value) return true;
        SysNotifyMgr.Instance.ShowTip("Mist_Enough");
        return false;
    }

    /// <summary>Finds the goal to which the plant belongs. All plants of one goal count together.</summary>
    static bool TryGetGoal(int npcId, [NotNullWhen(true)] out DungeonGoal? goal)
    {
        goal = DungeonGoal.GetHint(Hero.MapID, Hero.dungeonLineId) is { } hint
            ? DungeonGoal.GetGoals(hint, lastStays: true).Cast<DungeonGoal?>()
                .FirstOrDefault(one => one!.Value.Type == DungeonTargetType.Collect && one.Value.Npcs.Contains(npcId)) : null;
        return goal is not null;
    }

    internal static int[] GatheredPlants => [.. (LocalSave.GeStringArray(PickedKey) ?? []).Select(static one => Numbers.ReadOr<int>(one))];
    internal static void SaveGathered(int npc) => LocalSave.SetStringArray(PickedKey, [.. GatheredPlants.Append(npc).Select(static one => $"{one}")]);
    /// <summary>Called when the hazy region is closed. All plants are back the next time.</summary>
    internal void ClearGathered() => LocalSave.DeleteKey(PickedKey);
}
