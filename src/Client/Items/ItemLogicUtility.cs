using Vexal.UI;

/// <summary>Rules for items: their type, their score, and whether the hero should use, wear or sell them.</summary>
public partial class ItemLogicUtility : Singleton<ItemLogicUtility>
{
    static PackModel Packs => PackModel.Instance;
    static EquipModel Equipment => EquipModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static IEnumerable<ItemModel> BagItems => Packs.GetSinglePack(PackType.Item)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>();

    /// <summary>Reads the settings. Called once after all tables have loaded.</summary>
    public static void Init()
    {
        TunableReader.Fill(Instance);
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= Instance.OnBeforePlayerDataInitialize;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += Instance.OnBeforePlayerDataInitialize;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent -= Instance.OnMapInitOk;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += Instance.OnMapInitOk;
        GameNetSystem.logOutEvent -= Instance.ForgetWaitingActions;
        GameNetSystem.logOutEvent += Instance.ForgetWaitingActions;
    }

    public void OnBeforePlayerDataInitialize()
    {
        sorting.Clear();
        itemModelDict.Clear();
    }

    /// <summary>The server ignores requests while the hero changes the map. If a pack isn't sorted when he arrives, the client asks again.</summary>
    void OnMapInitOk()
    {
        if (sorting.Count == 0) RunWaitingActions();
        else foreach (var pack in sorting.ToArray()) ResetPack(pack);
    }

    void ForgetWaitingActions() => waitingActions = null;
}
