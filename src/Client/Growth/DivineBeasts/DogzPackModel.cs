namespace Vexal.UI;

/// <summary>The pack of things for divine beasts: how many places it has, and the lists that windows show of it.</summary>
public class DogzPackModel : Model
{
    [Tunable("DogzPack")] public int DogzPackGridCnt { get; private set; }
    public List<ItemModel> dogzPackItems { get; } = [];
    public List<ItemModel> dogzStrengthenEquips { get; } = [];
    /// <summary>How a window sorts the pack. The model only keeps it.</summary>
    public int DogzPackSortType { get; set; }

    public override void Init() => TunableReader.Fill(this);

    /// <summary>The list holds what lies in the pack for things of any place, whichever pack is named.</summary>
    [Spare] public void GetDogzPackData(PackType type)
    {
        dogzPackItems.Clear();
        if (PackModel.Instance.GetSinglePack(PackType.AnyWhere) is { } pack) dogzPackItems.AddRange(pack.GetAllItems().Values);
    }

    [Spare] public void UpdateDogzStrengthens() => dogzStrengthenEquips.Clear();
}

/// <summary>A gift for divine beasts with its attributes, sorted into plain and special ones.</summary>
public struct DogzEquipData
{
    const int Base = 1, Special = 2;

    /// <summary>Its place in the pack.</summary>
    public int Index;
    public int ItemId, StrengthenLv;
    /// <summary>Null as long as there is no attribute of the kind.</summary>
    public Dictionary<int, int>? basePropertyDict, specialPropertyDict;

    public DogzEquipData(int itemId, int index, int strengthLv)
    {
        ItemId = itemId;
        Index = index;
        StrengthenLv = strengthLv;
        foreach (var (effect, value) in ItemConfig.Get(itemId)?.Effects ?? []) if (effect != 0) AddProperty(effect, value);
    }

    public void AddProperty(int property, int value)
    {
        switch (PlayerPropertyConfig.Get(property)?.type)
        {
            case Base: (basePropertyDict ??= [])[property] = value; break;
            case Special: (specialPropertyDict ??= [])[property] = value; break;
        }
    }
}
