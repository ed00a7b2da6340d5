using Vexal.UI;

// Finds the item that should be enhanced next: the lowest level, then the highest quality.
public partial class GodBeastModel
{
    const int FirstRedpointId = 11202000, Nothing = -1;

    public readonly Redpoint redPointStre1 = new(112, Redpoint_key1);
    /// <summary>Grid index of the equipment → red point.</summary>
    public Dictionary<int, Redpoint> GodBeastRedPointDic { get; } = [];
    bool isServerPrepare;

    /// <summary>Grid index of the equipment with the lit red point, or -1 for none.</summary>
    public int IndexId { get; private set; } = Nothing;

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        GodBeastRedPoint();
    }

    public void MakeItemAnswerEvent(H0721_tagMakeItemAnswer answer) { if (answer.MakeType == (int)MakeType.DogzEquipPlus) GodBeastRedPoint(); }
    public void OnFuncStateChangeEvent(int funcId) { if (funcId == FuncIds.DivineBeasts) GodBeastRedPoint(); }
    public void UpdateAssistDogzEvent() => GodBeastRedPoint();
    void OnItemChanged(PackType pack, int index, int itemId) { if (pack is PackType.DogzItem or PackType.DogzEquip) GodBeastRedPoint(); }

    static IEnumerable<List<ItemModel>> AssistingBeastsEquipment =>
        Beasts.dogzAssistStateDict.Where(static one => one.Value == Assisting).Select(static one => Beasts.GetDogzEquips(one.Key) ?? []);

    /// <summary>Equipment of all assisting beasts, best first.</summary>
    public static List<ItemModel> GetGodBeast() =>
    [
        .. AssistingBeastsEquipment.SelectMany(static worn => worn).Where(static item => item.config is not null)
            .OrderByDescending(static item => (item.config!.ItemColor, item.config.StarLevel)).ThenBy(static item => item.config!.EquipPlace)
            .ThenByDescending(static item => (GetLV(item), GetProficiency(item), item.score)),
    ];

    public void GodBeastRedPoint()
    {
        if (!isServerPrepare) return;
        var nextToEnhance = AssistingBeastsEquipment.All(static worn => worn.Count > 0)
            ? GetGodBeast().Where(item => GetLV(item) < GetMaxLevel(item)).MinBy(GetLV) : null;
        IndexId = nextToEnhance is not null && HasMaterials() ? nextToEnhance.gridIndex : Nothing;
        if (IndexId != Nothing && !GodBeastRedPointDic.ContainsKey(IndexId))
            GodBeastRedPointDic[IndexId] = new(Redpoint_key1, FirstRedpointId + IndexId);
        foreach (var (grid, point) in GodBeastRedPointDic) point.IsOn = grid == IndexId;
    }

    /// <summary>
    /// Returns whether the pack holds items to consume: either crystals made for it, or equipment of lower quality than all that is worn while
    /// every assist place is taken.
    /// </summary>
    static bool HasMaterials()
    {
        var materials = GetGodBeastBag();
        if (materials.Exists(IsCrystal)) return true;
        return materials.Count > 0 && Beasts.GetAssistDogzCount() >= Beasts.curSumAssistNum
            && GetGodBeast().Min(static item => item.config!.ItemColor) > materials.Min(static item => item.config!.ItemColor);
    }
}
