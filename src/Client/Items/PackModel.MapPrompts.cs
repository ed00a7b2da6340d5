using Vexal.UI;

// Some maps are easier with a blessing: whoever enters with the thing for it in his bag is asked to use it.
public partial class PackModel
{
    /// <summary>The pack and the name of an item that would help here.</summary>
    public event Action<PackType, string>? itemUseAct;

    /// <summary>By map, what helps there; elixirs by the map whose rules hold.</summary>
    [Tunable("CopyItemBulletWindow")] Dictionary<int, List<int>> dungeonUseDict { get; set; } = [];
    readonly Dictionary<int, int[]> DungeonToDrugDict = [];
    /// <summary>The best thing for each kind of blessing.</summary>
    readonly Dictionary<int, int> itemUseTypeDict = [];
    int cacheMapId;

    void ReadDungeonElixirs()
    {
        foreach (var row in DungeonOpenTimeConfig.GetValues())
            if (row.ElixirHint is { Length: > 0 }) DungeonToDrugDict.TryAdd(row.DataMapID, row.ElixirHint);
    }

    public int[]? GetDrugIDListByDungeonID(int dungeonID) => DungeonToDrugDict.GetValueOrDefault(dungeonID);
    /// <summary>No dungeon is named by its draught any more; scripts still ask.</summary>
    [Spare] public int GetDungeonIDByDrugID(int drugID) => 0;

    void OnStageLoadFinish()
    {
        int map = PlayerDatas.Instance.baseData.MapID;
        itemUseTypeDict.Clear();
        if (map == cacheMapId) return;
        cacheMapId = map;
        foreach (int item in DungeonToDrugDict.GetValueOrDefault(map) ?? []) Offer(item);
        foreach (int item in dungeonUseDict.GetValueOrDefault(map) ?? []) Offer(item);
        foreach (int id in itemUseTypeDict.Values)
        {
            if (GetItemByID(PackType.Item, id, true) is not { config: { } row } item || PlayerDatas.Instance.hero is not { } hero) continue;
            bool isBlessed = StatusMgr.Instance.IsExist(hero.ServerInstID, row.AddSkill1);
            DebugEx.Log("Buff是否存在" + isBlessed);
            if (!isBlessed) Signals.RaiseEach(itemUseAct, PackType.Item, item.guid);
        }
    }

    void Offer(int item)
    {
        if (GetSkillConfig(item) is not { } skill || GetItemCountByID(PackType.Item, item, true) == 0) return;
        if (!itemUseTypeDict.TryGetValue(skill.SkillTypeID, out int known) || GetSkillConfig(known)?.SkillLV < skill.SkillLV)
            itemUseTypeDict[skill.SkillTypeID] = item;
    }

    /// <summary>The window that gives back points.</summary>
    [Spare] public void GotoWashAttributePoint(string guid)
    {
        if (GetItemByGuid(guid) is not { } item) return;
        WashAttrPointWin.itemModel = item;
        WindowCenter.Instance.Open("WashAttrPointWin");
    }

    /// <summary>A hand points to the button that sells what the hero does not need.</summary>
    public void SetJumpToOneKeySell(Placement parent)
    {
        if (parent.Owner.Get<Box>() is { } button) AchievementGuideEffectPool.Require(1, button);
        AchievementGoto.guideAchievementId = 0;
    }
}
