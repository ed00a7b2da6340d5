namespace Vexal.UI;

/// <summary>
/// Exchanges equipment that the hero doesn't need for guild tokens: the list of pieces, the ones selected by default, and their value.
/// </summary>
public class ExchangeActiveTokenModel : Model, IPlayerLoginOk
{
    const int ExchangeBtnRedPointID = 1070119, FirstEquipType = 101, LastEquipType = 108, SlotCount = 8;

    /// <summary>Quality → tokens for a plain piece and for a piece of a suit.</summary>
    [Tunable("FamilyDonate")] public Dictionary<int, int[]> FamilyDonateDict { get; private set; } = [];
    /// <summary>Other items that can be exchanged, with the tokens for each.</summary>
    [Tunable("FamilyDonate", 2)] Dictionary<int, int> m_ItemExcahngeActiveCountDic { get; set; } = [];

    public readonly HashSet<ItemModel> ChoseEquips = [];
    /// <summary>Guids of the pieces that the player has deselected since he opened the window.</summary>
    readonly HashSet<string> deselected = [];
    /// <summary>Equipment level → whether all its slots have their maximum stars.</summary>
    readonly Dictionary<int, bool> m_RealmEquIsAllMaxStarDic = [];
    /// <summary>
    /// True after the player has opened the exchange since he logged in. Until the next login the red point stays off, because the hero finds
    /// equipment that he doesn't need all the time.
    /// </summary>
    bool isSeen;

    public int NewActivePoint { get; private set; }
    public readonly Redpoint ExchangeBtnRedPoint = new(MainRedDot.FAIRY_REDPOINT_KEY2, ExchangeBtnRedPointID);

    public event Action? RefreshActiveCanGetEvent, ExchangetSuccessEvent;

    static PackModel Packs => PackModel.Instance;

    public override void Init()
    {
        TunableReader.Fill(this);
        Packs.refreshItemCountEvent += RefreshRealmEquIsAllMaxStarDicAndRedPoint;
        GameNetSystem.logOutEvent += () => isSeen = false;
        PlayerDatas.Instance.fairyData.membershipChangeEvent += UpdateExchangeBtnRedPoint;
        EquipModel.starModel.starLevelRefresh += OnStarLevelRefresh;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= RefreshRealmEquIsAllMaxStarDicAndRedPoint;
        EquipModel.starModel.starLevelRefresh -= OnStarLevelRefresh;
    }

    /// <summary>The stars of another hero may differ.</summary>
    public void OnPlayerLoginOk() => OnStarLevelRefresh();

    void OnStarLevelRefresh()
    {
        m_RealmEquIsAllMaxStarDic.Clear();
        UpdateExchangeBtnRedPoint();
    }

    /// <summary>All pieces that can be exchanged. Those that the hero certainly doesn't need are selected.</summary>
    /// <param name="keepsDeselected">Leaves out the pieces that the player has deselected.</param>
    public List<ItemModel> GetShowEquips(bool bIsNeedSort, bool keepsDeselected = false)
    {
        if (!keepsDeselected) deselected.Clear();
        ChoseEquips.Clear();
        var bag = Packs.GetSinglePack(PackType.Item)?.GetAllItems().Values.ToList() ?? [];
        var exchangeable = bag.FindAll(item => item.config is { Type: >= FirstEquipType and <= LastEquipType } row
            && FamilyDonateDict.ContainsKey(row.ItemColor));
        foreach (var item in exchangeable) if (IsUseless(item) && !deselected.Contains(item.guid)) ChoseEquips.Add(item);
        if (bIsNeedSort) exchangeable.SortStably(Compare);
        foreach (int id in m_ItemExcahngeActiveCountDic.Keys) exchangeable.AddRange(bag.Where(item => item.itemId == id));
        return exchangeable;
    }

    bool IsUseless(ItemModel item)
    {
        if (!ItemLogicUtility.Instance.IsJobCompatibleItem((int)item.itemId) && !item.isAuction) return true;
        int level = item.config!.LV;
        if (!m_RealmEquIsAllMaxStarDic.ContainsKey(level)) SetRealmEquIsAllMaxStar(level);
        return m_RealmEquIsAllMaxStarDic[level] && !IsBetterThanBodyEquip(item);
    }

    int Compare(ItemModel x, ItemModel y)
    {
        var (first, second) = (x.config!, y.config!);
        return (!ChoseEquips.Contains(x), first.LV, first.JobLimit, first.Type, x.score)
            .CompareTo((!ChoseEquips.Contains(y), second.LV, second.JobLimit, second.Type, y.score));
    }

    void SetRealmEquIsAllMaxStar(int Lv)
    {
        var stars = EquipStarModel.Instance;
        m_RealmEquIsAllMaxStarDic[Lv] = Enumerable.Range(1, SlotCount).All(place =>
            stars.GetEquipPositionMaxStarLevel(new(Lv, place)) is > 0 and var maxStars && stars.GetStarLevel(new(Lv, place)) >= maxStars);
    }

    public bool IsBetterThanBodyEquip(ItemModel item)
    {
        if (item.config is not { EquipPlace: > 0 } row || row.JobLimit != PlayerDatas.Instance.baseData.Job) return false;
        var equippedItem = Packs.GetItemByIndex(PackType.Equip, EquipSet.ClientPlaceToServerPlace(new(row.LV, row.EquipPlace)));
        return item.score > (equippedItem?.score ?? 0);
    }

    public void EquipCellClick(ItemModel item, Action? CellAct)
    {
        if (ChoseEquips.Remove(item)) deselected.Add(item.guid); else ChoseEquips.Add(item);
        CellAct?.Invoke();
        Signals.RaiseEach(RefreshActiveCanGetEvent);
    }

    /// <summary>
    /// The selected pieces as they are in the bag now. A piece can leave the bag while the window is open, for example if it is dismantled
    /// automatically, and a reconnect creates all items anew.
    /// </summary>
    IEnumerable<ItemModel> SelectedInBag =>
        ChoseEquips.Select(static item => Packs.GetItemByGuid(item.guid)).OfType<ItemModel>().Where(static item => item.packType == PackType.Item);

    public int GetTotalActiveCount() => SelectedInBag.Sum(item =>
        item.config is { } row ? FamilyConfig.GetTokens(row, item.count, FamilyDonateDict, m_ItemExcahngeActiveCountDic) : 0);

    public void SendExchangeRequest()
    {
        if (ChoseEquips.Count == 0) return;
        if (!ChoseEquips.Any(IsBetterThanBodyEquip)) Send();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("ExchangeActiveTokenWin_Tip_4"), Language.Get("Guild_Give"), null,
            yes => { if (yes) Send(); });
    }

    /// <summary>A record can hold at most 255 pieces, so larger selections are split.</summary>
    void Send() => ItemLogicUtility.Instance.RunWhenSorted(SelectedInBag, static selected =>
    {
        foreach (var models in selected.Chunk(byte.MaxValue))
            GameNetSystem.Instance.SendInfo(new CA606_tagCMFamilyActivityExchange
            {
                IndexList = [.. models.Select(static item => (ushort)item.gridIndex)], ItemIDList = [.. models.Select(static item => item.itemId)],
            });
    });

    public void ReciveExchangeResult(HA502_tagMCFamilyActivityExchangeResult record)
    {
        NewActivePoint = (int)record.Point;
        WindowCenter.Instance.Open<ExchangeActiveSuccessWin>();
        Signals.RaiseEach(ExchangetSuccessEvent);
    }

    void UpdateExchangeBtnRedPoint()
    {
        // While the window is open, for example after a reconnect, this would reset the player's selection.
        if (isSeen || WindowCenter.Instance.IsOpen<ExchangeActiveTokenWin>()) return;
        GetShowEquips(false);
        ExchangeBtnRedPoint.IsOn = PlayerDatas.Instance.fairyData.HasFairy && ChoseEquips.Count > 0;
    }

    void RefreshRealmEquIsAllMaxStarDicAndRedPoint(PackType type, int place, int item)
    {
        if (type is not (PackType.Equip or PackType.Item) || ItemConfig.Get(item) is not { Type: >= FirstEquipType and <= LastEquipType } row) return;
        SetRealmEquIsAllMaxStar(row.LV);
        UpdateExchangeBtnRedPoint();
    }

    /// <summary>Turns the red point off when the player opens the exchange.</summary>
    internal void MarkAsSeen()
    {
        isSeen = true;
        ExchangeBtnRedPoint.IsOn = false;
    }
}
