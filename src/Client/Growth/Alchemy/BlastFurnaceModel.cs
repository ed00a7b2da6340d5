using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>Additional alchemy recipes with their possible products. Only used by scripts.</summary>
public class AlchemySpecConfig : TableRow<AlchemySpecConfig>
{
    public int ID, SpecialMaterialD, SpecialMateriaNUM, AlchemyEXP;
    public string AlchemyItem, AlchemPreviewItem;
    public int BlastFurnaceLV;
    public string Introduce;

    /// <summary>Item id → count of the possible products. An item without a count gets 0.</summary>
    public OrderedDictionary<int, int> Preview()
    {
        var all = new OrderedDictionary<int, int>();
        foreach (var array in (RecordReading.TryParse(AlchemPreviewItem) as JArray ?? []).OfType<JArray>())
            if (array.Count > 0) all.TryAdd((int)array[0], array.Count > 1 ? (int)array[1] : 0);
        return all;
    }
}

/// <summary>
/// Recycles elixirs that the hero can no longer use into stove experience. This class is not registered as a model, because <see
/// cref="AlchemyModel"/> owns the stove level and the red points.
/// </summary>
public class BlastFurnaceModel : Model
{
    readonly List<string> recycleStrlist = [];
    /// <summary>Whether to ask the player for confirmation before recycling.</summary>
    bool isOpenPrompting = true;

    /// <summary>Raised when the selection changes.</summary>
    public event Action? RefreshSelectRecycleAct;

    static PackModel Packs => PackModel.Instance;

    public BlastFurnaceModel() => DTC0102_tagCDBPlayer.switchAccountEvent += () => isOpenPrompting = true;

    public static bool IsReachMaxStoveLv() => !RefineStoveConfig.Has(AlchemyModel.Instance.stoveLevel + 1);

    /// <summary>
    /// Returns whether the elixir can be recycled: the hero has used it up to its final limit, holds more of it, and the stove is below its
    /// highest level.
    /// </summary>
    public static bool CanRecycle(int item) =>
        AttrFruitConfig.Get(item) is { RecycleExp: > 0 } && !IsReachMaxStoveLv() && AlchemyModel.GetHeldCount(item) > 0
        && AlchemyModel.Instance.GetAlchemyDrugState(item) == AlchemyModel.LimitReached;

    public List<ItemModel> GetRecycleDanlist() => Packs.GetSinglePack(PackType.Item) is { } bag
        ? [.. bag.GetAllItems().Values.Where(static stack => CanRecycle((int)stack.itemId))] : [];
    [PublicApi] public bool IsRecycleDanDrug() => GetRecycleDanlist().Count > 0;

    /// <summary>Recyclable stacks, grouped by elixir and sorted by quality, lowest first. All are selected at first.</summary>
    [PublicApi] public OrderedDictionary<string, List<ItemModel>> GetLookRecycleDanlist()
    {
        var all = new OrderedDictionary<string, List<ItemModel>>();
        recycleStrlist.Clear();
        foreach (var grouping in GetRecycleDanlist().OrderBy(static stack => stack.config?.LV).GroupBy(static stack => $"{stack.itemId}"))
        {
            all[grouping.Key] = [.. grouping];
            AddSelectRecycleDan(grouping.First());
        }
        return all;
    }

    public void AddSelectRecycleDan(ItemModel item)
    {
        if (!recycleStrlist.Contains($"{item.itemId}")) recycleStrlist.Add($"{item.itemId}");
        Signals.RaiseEach(RefreshSelectRecycleAct);
    }

    [PublicApi] public void RemoveSelectRecycleDan(ItemModel item)
    {
        recycleStrlist.Remove($"{item.itemId}");
        Signals.RaiseEach(RefreshSelectRecycleAct);
    }

    IEnumerable<ItemModel> Selected => GetRecycleDanlist().Where(stack => recycleStrlist.Contains($"{stack.itemId}"));

    /// <summary>Stove experience from all selected elixirs.</summary>
    [PublicApi] public int GetRecycleMoney() => Selected.Sum(static stack => AttrFruitConfig.Get((int)stack.itemId)!.RecycleExp * stack.count);

    [PublicApi] public void SetSelectRecycleDan()
    {
        if (recycleStrlist.Count == 0) SysNotifyMgr.Instance.ShowTip("AlchemyRecycling");
        else ItemLogicUtility.Instance.RunWhenSorted(() =>
            SendRecycleDrugQuest(Selected.ToDictionary(static stack => stack.gridIndex, static stack => stack.count)));
    }

    /// <summary>Recycles all held elixirs of one kind.</summary>
    /// <param name="exp">Stove experience for each elixir.</param>
    public void RecycleDrug(int itemId, int exp)
    {
        void Send() => ItemLogicUtility.Instance.RunWhenSorted(() => SendRecycleDrugQuest(GetDrugs(itemId)));
        if (!isOpenPrompting) { Send(); return; }
        int held = AlchemyModel.GetHeldCount(itemId);
        var name = ItemConfig.Get(itemId) is { } row ? UIHelper.AppendColor(row.ItemColor, row.ItemName, true) : "";
        ConfirmCancel.IconConfirmCancel(Language.Get("Mail101"), Language.Get("BlastFurnace114", held, name, exp * held), itemId, held, 0, "",
            Language.Get("ConfirmCancel102"), (isYes, isTicked) =>
            {
                if (!isYes) return;
                // The question can only be turned off together with a confirmation.
                isOpenPrompting = !isTicked;
                Send();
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
