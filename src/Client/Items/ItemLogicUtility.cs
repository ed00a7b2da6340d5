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
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= Instance.RunWaitingActions;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += Instance.RunWaitingActions;
        GameNetSystem.logOutEvent -= Instance.ForgetWaitingActions;
        GameNetSystem.logOutEvent += Instance.ForgetWaitingActions;
    }

    public void OnBeforePlayerDataInitialize()
    {
        sorting.Clear();
        itemModelDict.Clear();
    }

    void ForgetWaitingActions() => waitingActions = null;
}
