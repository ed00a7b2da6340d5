using Vexal.UI;

// When the hero enters a map, offers to use items from the bag that give a helpful buff there.
public partial class PackModel
{
    /// <summary>Raised with pack type and guid of an item that would help on this map.</summary>
    public event Action<PackType, string>? itemUseAct;

    /// <summary>Helpful items by map id.</summary>
    [Tunable("CopyItemBulletWindow")] Dictionary<int, List<int>> dungeonUseDict { get; set; } = [];
    /// <summary>Elixirs by data map id.</summary>
    readonly Dictionary<int, int[]> DungeonToDrugDict = [];
    /// <summary>By buff type, the best item in the bag.</summary>
    readonly Dictionary<int, int> itemUseTypeDict = [];
    int cacheMapId;

    void LoadDungeonElixirs()
    {
        foreach (var row in DungeonOpenTimeConfig.GetValues())
            if (row.ElixirHint is { Length: > 0 }) DungeonToDrugDict.TryAdd(row.DataMapID, row.ElixirHint);
    }

    public int[]? GetDrugIDListByDungeonID(int dungeonID) => DungeonToDrugDict.GetValueOrDefault(dungeonID);
    /// <summary>Always 0; it exists only for scripts.</summary>
    [PublicApi] public int GetDungeonIDByDrugID(int drugID) => 0;

    void OnStageLoadFinish()
    {
        int map = PlayerDatas.Instance.baseData.MapID;
        itemUseTypeDict.Clear();
        if (map == cacheMapId) return;
        cacheMapId = map;
        foreach (int item in DungeonToDrugDict.GetValueOrDefault(map) ?? []) AddHelpfulItem(item);
        foreach (int item in dungeonUseDict.GetValueOrDefault(map) ?? []) AddHelpfulItem(item);
        foreach (int id in itemUseTypeDict.Values)
        {
            if (GetItemByID(PackType.Item, id, true) is not { config: { } row } item || PlayerDatas.Instance.hero is not { } hero) continue;
            bool hasBuff = StatusMgr.Instance.IsExist(hero.ServerInstID, row.AddSkill1);
            DebugEx.Log("Buff是否存在" + hasBuff);
            if (!hasBuff) Signals.RaiseEach(itemUseAct, PackType.Item, item.guid);
        }
    }

    void AddHelpfulItem(int item)
    {
        if (GetSkillConfig(item) is not { } skill || GetItemCountByID(PackType.Item, item, true) == 0 || !Rules.CanHelpNow(item)) return;
        if (!itemUseTypeDict.TryGetValue(skill.SkillTypeID, out int known) || GetSkillConfig(known)?.SkillLV < skill.SkillLV)
            itemUseTypeDict[skill.SkillTypeID] = item;
    }

    /// <summary>Opens the window that resets attribute points.</summary>
    [PublicApi] public void GotoWashAttributePoint(string guid)
    {
        if (GetItemByGuid(guid) is not { } item) return;
        WashAttrPointWin.itemModel = item;
        WindowCenter.Instance.Open("WashAttrPointWin");
    }

    /// <summary>Highlights the button for quick selling.</summary>
    public void SetJumpToOneKeySell(Transform parent)
    {
        if (parent.Owner.Get<UIRect>() is { } button) AchievementGuideEffectPool.Require(1, button);
        AchievementGoto.guideAchievementId = 0;
    }
}
