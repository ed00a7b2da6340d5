using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>State of the soul dungeon, as the server sends it in JSON.</summary>
public struct GatherSoulDungeonHelp
{
    /// <c>wheel</c> is the wave, counted from 1. <c>step</c> is 1 while the hero builds defenders, and more while monsters are there.
    public int lineID, wheel, step;
    /// <c>killCnt</c> of a defender's NPC id is the number of defenders of that kind.
    public DungeonNPCInfo[]? npc;
    /// <c>isAuto</c>: the boss is called in every wave. <c>hasRefreshBoss</c>: the boss of this wave has appeared.
    public int isAuto, hasRefreshBoss;
    /// <summary>1 if the player has paid for the bosses of all remaining waves. He can then call them again for nothing.</summary>
    public int isPaid;
    /// <summary>Collected items by wave.</summary>
    public JObject? gsItemInfo;
}

/// <summary>The soul dungeon: in each wave the hero builds defenders, starts the monsters and collects what they drop.</summary>
public class GatherSoulDungeonModel : Model, IBeforePlayerDataInitialize
{
    public const int DUNGEON_MAPID = MapIds.SoulsDungeon;

    public struct ItemInfo { public int ItemID, Count; }

    /// <summary>Item types in their order in lists. All other types come first.</summary>
    static readonly int[] itemTypeSort = [63, 62, 61];

    readonly Dictionary<int, List<ItemInfo>> dungeonItemDict = [];

    [Tunable("GatherSoulDungeon", IsOptional = true)] public int attckDefendNpcId { get; private set; }
    [Tunable("GatherSoulDungeon", 2, IsOptional = true)] public int iceDefendNpcId { get; private set; }
    /// <summary>NPC id of the points where defenders can be built.</summary>
    [Tunable("GatherSoulDungeon", 3, IsOptional = true)] public int defendPointNpcId { get; private set; }
    [Tunable("GatherSoulAttacker", IsOptional = true)] public int attackDefendCountLimit { get; private set; }
    [Tunable("GatherSoulAttacker", 2, IsOptional = true)] public int iceDefendCountLimit { get; private set; }
    /// <summary>Price for calling the boss in one wave, in diamonds.</summary>
    [Tunable("GatherSoulGoldBoss", IsOptional = true)] public int generateBossCost { get; private set; }
    [Tunable("GatherSoulDungeonTurn", IsOptional = true)] public int dungeonWeelCount { get; private set; }

    public GatherSoulDungeonHelp mission { get; private set; }
    /// <summary>The player has started the monsters. The server's next message says whether they have appeared.</summary>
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

    /// <summary>If the JSON can't be read, the old state stays.</summary>
    public void OnReceiveDungeonMessage(string json)
    {
        mission = RecordReading.ReadStrict<GatherSoulDungeonHelp>(json);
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
        foreach (var (key, itemsJson) in mission.gsItemInfo ?? [])
        {
            if (!int.TryParse(key, out int wave))
            {
                DebugEx.LogError($"GatherSoulDungeonModel: \"{key}\" is no wave");
                continue;
            }
            var items = dungeonItemDict.GetOrAdd(wave);
            if (itemsJson is JArray) items.AddRange(RecordReading.ReadStrict<ItemInfo[]>(itemsJson));
            dungeonItemDict[wave] = [.. items.OrderBy(static one => Array.IndexOf(itemTypeSort, ItemConfig.Get(one.ItemID)?.Type ?? 0))
                .ThenByDescending(static one => ItemConfig.Get(one.ItemID)?.ItemColor ?? 0)];
        }
    }
}
