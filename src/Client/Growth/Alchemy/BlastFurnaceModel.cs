using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>Recipes for special materials, for scripts: what may come of them.</summary>
public class AlchemySpecConfig : TableRow<AlchemySpecConfig>
{
    public int ID, SpecialMaterialD, SpecialMateriaNUM, AlchemyEXP;
    public string AlchemyItem, AlchemPreviewItem;
    public int BlastFurnaceLV;
    public string Introduce;

    /// <summary>Things and how many; a thing without a number counts 0.</summary>
    public OrderedDictionary<int, int> Preview()
    {
        var all = new OrderedDictionary<int, int>();
        foreach (var one in (RecordReading.TryParse(AlchemPreviewItem) as JArray ?? []).OfType<JArray>())
            if (one.Count > 0) all.TryAdd((int)one[0], one.Count > 1 ? (int)one[1] : 0);
        return all;
    }
}

/// <summary>
/// Elixirs that the hero can't eat any more feed the stove. It is no model of the registry: the stove itself and its red points belong to
/// <see cref="AlchemyModel"/>.
/// </summary>
public class BlastFurnaceModel : Model
{
    readonly List<string> recycleStrlist = [];
    /// <summary>Ask before something is given away for good.</summary>
    bool isOpenPrompting = true;

    /// <summary>The player has chosen others.</summary>
    public event Action? RefreshSelectRecycleAct;

    static PackModel Packs => PackModel.Instance;

    public static bool IsReachMaxStoveLv() => !RefineStoveConfig.Has(AlchemyModel.Instance.stoveLevel + 1);

    /// <summary>He has had all of them, has more, and the stove can still learn.</summary>
    public static bool CanFeed(int item) => AttrFruitConfig.Get(item) is { RecycleExp: > 0 } && !IsReachMaxStoveLv() && AlchemyModel.Held(item) > 0
        && AlchemyModel.Instance.GetAlchemyDrugState(item) == AlchemyModel.HadAll;

    public List<ItemModel> GetRecycleDanlist() => Packs.GetSinglePack(PackType.Item) is { } bag
        ? [.. bag.GetAllItems().Values.Where(static stack => CanFeed((int)stack.itemId))] : [];
    [Spare] public bool IsRecycleDanDrug() => GetRecycleDanlist().Count > 0;

    /// <summary>By elixir, the simplest first. All are chosen to begin with.</summary>
    [Spare] public OrderedDictionary<string, List<ItemModel>> GetLookRecycleDanlist()
    {
        var all = new OrderedDictionary<string, List<ItemModel>>();
        recycleStrlist.Clear();
        foreach (var some in GetRecycleDanlist().OrderBy(static stack => stack.config?.LV).GroupBy(static stack => $"{stack.itemId}"))
        {
            all[some.Key] = [.. some];
            AddSelectRecycleDan(some.First());
        }
        return all;
    }

    public void AddSelectRecycleDan(ItemModel item)
    {
        if (!recycleStrlist.Contains($"{item.itemId}")) recycleStrlist.Add($"{item.itemId}");
        Signals.RaiseEach(RefreshSelectRecycleAct);
    }

    [Spare] public void RemoveSelectRecycleDan(ItemModel item)
    {
        recycleStrlist.Remove($"{item.itemId}");
        Signals.RaiseEach(RefreshSelectRecycleAct);
    }

    IEnumerable<ItemModel> Selected => GetRecycleDanlist().Where(stack => recycleStrlist.Contains($"{stack.itemId}"));

    /// <summary>What the stove would learn from all that is chosen.</summary>
    [Spare] public int GetRecycleMoney() => Selected.Sum(static stack => AttrFruitConfig.Get((int)stack.itemId)!.RecycleExp * stack.count);

    [Spare] public void SetSelectRecycleDan()
    {
        if (recycleStrlist.Count == 0) SysNotifyMgr.Instance.ShowTip("AlchemyRecycling");
        else SendRecycleDrugQuest(Selected.ToDictionary(static stack => stack.gridIndex, static stack => stack.count));
    }

    /// <summary>All that he has of one elixir.</summary>
    /// <param name="exp">What the stove learns from each.</param>
    public void RecycleDrug(int itemId, int exp)
    {
        if (!isOpenPrompting) { SendRecycleDrugQuest(GetDrugs(itemId)); return; }
        int held = AlchemyModel.Held(itemId);
        var name = ItemConfig.Get(itemId) is { } row ? UIHelper.AppendColor(row.ItemColor, row.ItemName, true) : "";
        ConfirmCancel.IconConfirmCancel(Language.Get("Mail101"), Language.Get("BlastFurnace114", held, name, exp * held), itemId, held, 0, "",
            Language.Get("ConfirmCancel102"), (isYes, isTicked) =>
            {
                if (isYes) SendRecycleDrugQuest(GetDrugs(itemId));
                isOpenPrompting = !isTicked;
            });
    }

    public Dictionary<int, int> GetDrugs(int itemId) =>
        (Packs.GetItemsById(PackType.Item, itemId, true) ?? []).ToDictionary(static stack => stack.gridIndex, static stack => stack.count);

    public void SendRecycleDrugQuest(Dictionary<int, int> drugs) => GameNetSystem.Instance.SendInfo(new CA32A_tagCMRecycleAttrFruit
    {
        IndexCount = (byte)drugs.Count, IndexList = [.. drugs.Keys.Select(static grid => (byte)grid)],
        RecycleCountList = [.. drugs.Values.Select(static count => (ushort)count)],
    });
}
