using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>How the dungeon of souls stands, as its server tells it.</summary>
public struct GatherSoulDungeonHelp
{
    /// <summary>The wave, counted from 1. Its <see cref="step"/> is 1 while the hero builds; then its beasts are there.</summary>
    public int lineID, wheel, step;
    /// <summary>How many defenders of a kind stand.</summary>
    public DungeonNPCInfo[]? npc;
    /// <summary>The boss comes by himself in each wave; the one of this wave has come.</summary>
    public int isAuto, hasRefreshBoss;
    /// <summary>By wave, what was gathered.</summary>
    public JObject? gsItemInfo;
}

/// <summary>The dungeon whose defenders the hero builds himself, wave after wave.</summary>
public class GatherSoulDungeonModel : Model, IBeforePlayerDataInitialize
{
    public const int DUNGEON_MAPID = MapIds.SoulsDungeon;

    public struct ItemInfo { public int ItemID, Count; }

    /// <summary>Kinds of things in the order in which they are shown; all others come before them.</summary>
    static readonly int[] itemTypeSort = [63, 62, 61];

    readonly Dictionary<int, List<ItemInfo>> dungeonItemDict = [];

    [Tunable("GatherSoulDungeon", Optional = true)] public int attckDefendNpcId { get; private set; }
    [Tunable("GatherSoulDungeon", 2, Optional = true)] public int iceDefendNpcId { get; private set; }
    /// <summary>Where something can be built.</summary>
    [Tunable("GatherSoulDungeon", 3, Optional = true)] public int defendPointNpcId { get; private set; }
    [Tunable("GatherSoulAttacker", Optional = true)] public int attackDefendCountLimit { get; private set; }
    [Tunable("GatherSoulAttacker", 2, Optional = true)] public int iceDefendCountLimit { get; private set; }
    /// <summary>In diamonds, for one wave.</summary>
    [Tunable("GatherSoulGoldBoss", Optional = true)] public int generateBossCost { get; private set; }
    [Tunable("GatherSoulDungeonTurn", Optional = true)] public int dungeonWeelCount { get; private set; }

    public GatherSoulDungeonHelp mission { get; private set; }
    /// <summary>The player has called the beasts; the next word of the server says whether they came.</summary>
    public bool clickGenerateMonster { get; set; }

    public event Action? missionHelpUpdate, monsterAppearEvent;

    public override void Init() => TunableReader.Fill(this);
    public void OnBeforePlayerDataInitialize() => ResetDungeonMessage();

    public void ResetDungeonMessage()
    {
        (mission, clickGenerateMonster) = (default, false);
        dungeonItemDict.Clear();
    }

    public int GetDefendNpcCount(int npcId) => Array.Find(mission.npc ?? [], one => one.NPCID == npcId).killCnt;
    public int GetAttackDefendSurplusCount() => attackDefendCountLimit - GetDefendNpcCount(attckDefendNpcId);
    public int GetIceDefendSurplusCount() => iceDefendCountLimit - GetDefendNpcCount(iceDefendNpcId);
    internal bool CanBuild => GetAttackDefendSurplusCount() > 0 || GetIceDefendSurplusCount() > 0;

    public bool TryGetDungeonItems(int wheel, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out List<ItemInfo>? items) =>
        dungeonItemDict.TryGetValue(wheel, out items);

    /// <summary>A text that cannot be read leaves everything as it was.</summary>
    public void OnReceiveDungeonMessage(string json)
    {
        mission = RecordReading.Strict<GatherSoulDungeonHelp>(json);
        if (clickGenerateMonster && mission.step == 2) Signals.RaiseEach(monsterAppearEvent);
        clickGenerateMonster = false;
        ReadItems();
        const string hint = "GatherSoulDungeonStepHintWin";
        if (mission.step == 1 && CanBuild) { if (!WindowCenter.Instance.IsOpen(hint)) WindowCenter.Instance.Open(hint); }
        else if (WindowCenter.Instance.IsOpen(hint)) WindowCenter.Instance.Close(hint);
        Signals.RaiseEach(missionHelpUpdate);
    }

    void ReadItems()
    {
        dungeonItemDict.Clear();
        foreach (var (key, things) in mission.gsItemInfo ?? [])
        {
            if (!int.TryParse(key, out int wave))
            {
                DebugEx.LogError($"GatherSoulDungeonModel: \"{key}\" is no wave");
                continue;
            }
            var items = dungeonItemDict.At(wave);
            if (things is JArray) items.AddRange(RecordReading.Strict<ItemInfo[]>(things));
            dungeonItemDict[wave] = [.. items.OrderBy(static one => Array.IndexOf(itemTypeSort, ItemConfig.Get(one.ItemID)?.Type ?? 0))
                .ThenByDescending(static one => ItemConfig.Get(one.ItemID)?.ItemColor ?? 0)];
        }
    }
}
