namespace Vexal.UI;

/// <summary>The pack of beast items: its size, and the lists that windows show.</summary>
public class DogzPackModel : Model
{
    [Tunable("DogzPack")] public int DogzPackGridCnt { get; private set; }
    public List<ItemModel> dogzPackItems { get; } = [];
    public List<ItemModel> dogzStrengthenEquips { get; } = [];
    /// <summary>Sort order chosen in the window. The model only stores it.</summary>
    public int DogzPackSortType { get; set; }

    public override void Init() => TunableReader.Fill(this);

    /// <summary>Fills the list with the beast items that aren't equipment. The parameter is ignored.</summary>
    [PublicApi] public void GetDogzPackData(PackType type)
    {
        dogzPackItems.Clear();
        if (PackModel.Instance.GetSinglePack(PackType.AnyWhere) is { } pack) dogzPackItems.AddRange(pack.GetAllItems().Values);
    }

    /// <summary>Finds the enhanced equipment in the pack, best first.</summary>
    public void UpdateDogzStrengthens()
    {
        dogzStrengthenEquips.Clear();
        if (PackModel.Instance.GetSinglePack(PackType.DogzItem) is not { } pack) return;
        dogzStrengthenEquips.AddRange(pack.GetAllItems().Values.Where(static item => item.config is not null && GodBeastModel.GetLV(item) > 0));
        dogzStrengthenEquips.Sort(DogzModel.CompareByDogzItem);
    }
}

/// <summary>Beast equipment with its attributes, split into the two kinds that windows list separately.</summary>
public struct DogzEquipData
{
    const int Base = 1, SpecialKind = 2;

    /// <summary>Grid index in the pack.</summary>
    public int Index;
    public int ItemId, StrengthenLv;
    /// <summary>Null while there are no attributes of this kind.</summary>
    public Dictionary<int, int>? basePropertyDict, specialPropertyDict;

    public DogzEquipData(int itemId, int index, int strengthLv)
    {
        ItemId = itemId;
        Index = index;
        StrengthenLv = strengthLv;
        foreach (var (effect, value) in ItemConfig.Get(itemId)?.Effects ?? []) if (effect != 0) AddProperty(effect, value);
    }

    public readonly bool HasProperty(int property) =>
        basePropertyDict?.ContainsKey(property) == true || specialPropertyDict?.ContainsKey(property) == true;

    public void AddProperty(int property, int value)
    {
        switch (PlayerPropertyConfig.Get(property)?.type)
        {
            case Base: (basePropertyDict ??= [])[property] = value; break;
            case SpecialKind: (specialPropertyDict ??= [])[property] = value; break;
        }
    }
}
