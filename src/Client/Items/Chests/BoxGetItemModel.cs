using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>How the contents of a chest are shown: not at all, as a list, or as a list with effects.</summary>
public enum BoxShowType { NoShow, NoramalShow, PrefectShow }

/// <summary>One item from a chest.</summary>
public class BoxGetItemInfo
{
    public int ItemID, Count, IsBind, IsSuite;
    public string UserData = "";
}

/// <summary>Opens chests: checks the key and the money, lets the player choose an item, and stores what the last chest contained.</summary>
public partial class BoxGetItemModel : Model, ISwitchAccount
{
    const int Gold = 1;

    static PackModel Packs => PackModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>Guid of the chest that is being opened.</summary>
    public string guid { get; private set; } = "";
    public int itemId { get; private set; }
    public BoxShowType showType { get; private set; }
    /// <summary>Items that the player can choose from, with their counts.</summary>
    public Dictionary<int, int> selectDict = [];
    public BoxGetItemInfo[]? getItems { get; private set; }
    public int getCoinsType { get; private set; }
    public long getCoinsCnt { get; private set; }
    /// <summary>Raised with the chest's id, how many were opened, and their contents.</summary>
    public event Action<int, int, BoxGetItemInfo[]>? RefreshGetItemAct;

    /// <summary>A reconnect doesn't call this, so the player can still choose from the chest that he has opened.</summary>
    public void OnSwitchAccount()
    {
        (guid, showType, getItems) = ("", BoxShowType.NoShow, null);
        (getCoinsType, getCoinsCnt) = (0, 0);
        selectDict = [];
    }

    public void SetModel(string guid, int itemId)
    {
        (this.guid, this.itemId, chosenItemId) = (guid, itemId, 0);
        if (ChestsConfig.Get(itemId) is not { } chest || string.IsNullOrEmpty(guid) || ItemConfig.Get(itemId) is not { } row) return;
        if (Hero.LV < row.UseLV) ServerTipDetails.DisplayNormalTip(Language.Get("MakeUseItem101", row.UseLV));
        else CheckBoxShowType(chest.OpenShow, guid);
    }

    /// <summary>Normal chests open the window for using several at once.</summary>
    public void CheckBoxShowType(int openShow, string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { } chest) return;
        if (Enum.IsDefined((BoxShowType)openShow)) showType = (BoxShowType)openShow;
        if (openShow != (int)BoxShowType.NoShow || !ItemOperateUtility.Instance.TryAskHowMany(chest)) CheckOpenBoxCondi(guid, itemId, 1);
    }

    /// <summary>Checks the key, then the money, then the other conditions.</summary>
    public void CheckOpenBoxCondi(string guid, int itemId, int useCnt)
    {
        (this.guid, this.itemId) = (guid, itemId);
        if (ChestsConfig.Get(itemId) is not { } chest || ItemConfig.Get(itemId) is not { } row) return;
        if (chest.ExpendItemID == 0) { CheckOpenMoney(chest, row, useCnt); return; }
        var key = ItemConfig.Get(chest.ExpendItemID)?.ItemName;
        int keyCount = useCnt * chest.ExpendCount;
        int owned = Packs.GetItemCountByID(PackType.Item, chest.ExpendItemID, true);
        var question = owned < keyCount ? "OpenBoxWhereKeys" : keyCount == 1 ? "OpenBoxTool" : "OpenBoxTools";
        Confirm(Language.Get(question, key, owned, keyCount), () =>
        {
            if (IsEnoughTools(chest.ExpendItemID, keyCount)) { CheckOpenMoney(chest, row, useCnt); return; }
            SysNotifyMgr.Instance.ShowTip("OpenBoxToolNoEnough", key);
            ItemTipUtility.Show(chest.ExpendItemID);
        });
    }

    public void CheckOpenMoney(ChestsConfig chestsConfig, ItemConfig boxConfig, int useCnt)
    {
        int price = chestsConfig.OpenMoney * useCnt;
        if (!IsEnoughMoney(price)) SysNotifyMgr.Instance.ShowTip("BoxOpenCostMoney", Gold);
        else if (price < 1) CheckOtherCondi(chestsConfig, boxConfig, useCnt);
        else Confirm(Language.Get("OpenBoxGold", price), () => CheckOtherCondi(chestsConfig, boxConfig, useCnt));
    }

    public void CheckOtherCondi(ChestsConfig chestsConfig, ItemConfig boxConfig, int useCnt)
    {
        if (IsDailyLimitReached(boxConfig)) SysNotifyMgr.Instance.ShowTip("UseCntLimit");
        else if (chosenItemId != 0 || !IsSelectItemByID(itemId, out selectDict))
        {
            openedChest.Begin();
            ItemOperateUtility.Instance.UseItem(guid, useCnt, chosenItemId);
        }
        else if (!WindowCenter.Instance.IsOpen("ChooseItemWin")) WindowCenter.Instance.Open("ChooseItemWin");
    }

    /// <summary>Id of the item that the player has chosen from the chest; 0 for none.</summary>
    int chosenItemId;

    /// <summary>
    /// Opens chests for the chosen item. Key and money were already confirmed for one chest; for more, the price is confirmed again.
    /// </summary>
    public void OpenChosen(int itemId, int count)
    {
        chosenItemId = itemId;
        if (count > 1) CheckOpenBoxCondi(guid, this.itemId, count);
        else ItemOperateUtility.Instance.UseItem(guid, count, itemId);
    }

    readonly PendingRequest openedChest = new(timeout: 4);
    /// <summary>True until the server has said what was in the last chest, or has refused to open it.</summary>
    internal bool IsAnswerDue => openedChest.IsPending;

    /// <summary>Opens further chests from the window that shows the last contents.</summary>
    public void OpenMore(string guid, int itemId, int count)
    {
        chosenItemId = 0;
        CheckOpenBoxCondi(guid, itemId, count);
    }

    bool IsDailyLimitReached(ItemConfig chest) => chest.MaxSkillCnt > 0 && GetUseCntByID(chest.ID) >= chest.MaxSkillCnt;

    static void Confirm(string text, Action onConfirmed) =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), text, isYes => { if (isYes) onConfirmed(); });

    /// <summary>
    /// True if the player can choose an item from the chest. Items that exist for each job are replaced with those of the hero's job.
    /// </summary>
    public bool IsSelectItemByID(int boxId, out Dictionary<int, int> selectDict)
    {
        selectDict = ChestsAwardConfig.GetChestsAwardByID(boxId)?.GetChoices(Hero.Job) ?? [];
        return selectDict.Count > 0;
    }

    /// <summary>True if the hero has the keys for so many chests.</summary>
    internal bool HasKeys(int itemId, int count) =>
        ChestsConfig.Get(itemId) is not { ExpendItemID: not 0 } chest || IsEnoughTools(chest.ExpendItemID, chest.ExpendCount * count);

    /// <summary>True if the hero meets all conditions to open the chest.</summary>
    public bool CheckOpenBoxCondition(int itemId, out bool isBox)
    {
        var chest = ChestsConfig.Get(itemId);
        isBox = chest is not null;
        return chest is not null && ItemConfig.Get(itemId) is { } row && Hero.LV >= row.UseLV && !IsDailyLimitReached(row)
            && HasKeys(itemId, 1)
            && UIHelper.GetMoneyCnt(Gold) >= (ulong)chest.OpenMoney;
    }

    public bool IsEnoughTools(int itemId, int toolCnt) => Packs.GetItemCountByID(PackType.Item, itemId, true) >= toolCnt;

    public bool IsEnoughMoney(int moneyCnt)
    {
        DebugEx.Log("IsEnoughMoney" + moneyCnt);
        return UIHelper.GetMoneyCnt(Gold) >= (ulong)moneyCnt;
    }

    public int GetUseCntByID(int itemId) => Packs.GetItemUsedTimesToday(itemId);

    public void SetGetBoxItemInfo(HA810_tagMCNotifyUseItemGetItem opened)
    {
        openedChest.End();
        var data = UIHelper.ServerStringTrim(opened.GetItemData);
        getItems = RecordReading.TryParse(data) is JArray got ? RecordReading.ReadLenient<BoxGetItemInfo[]>(got) : [];
        (getCoinsType, getCoinsCnt) = (opened.MoneyType, opened.MoneyCount);
        if (showType != BoxShowType.NoShow && !NewBieCenter.Instance.inGuiding && !WindowCenter.Instance.IsOpen("BoxGetItemWin"))
            WindowCenter.Instance.Open("BoxGetItemWin");
        Signals.RaiseEach(RefreshGetItemAct, (int)opened.UseItemID, opened.UseCount, getItems);
    }
}
