using Vexal.UI;

/// <summary>The rules of items: what they are, how good they are, what the hero should do with them.</summary>
public partial class ItemLogicUtility : Singleton<ItemLogicUtility>
{
    static PackModel Packs => PackModel.Instance;
    static EquipModel Equipment => EquipModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static IEnumerable<ItemModel> Bag => Packs.GetSinglePack(PackType.Item)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>();

    /// <summary>Called once when all tables are there.</summary>
    public static void Init()
    {
        TunableReader.Fill(Instance);
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= Instance.OnBeforePlayerDataInitialize;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += Instance.OnBeforePlayerDataInitialize;
    }

    public void OnBeforePlayerDataInitialize()
    {
        waiting.Clear();
        sorting.Clear();
        itemModelDict.Clear();
    }
}
