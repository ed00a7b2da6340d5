using System.Collections;

namespace Vexal.UI;

/// <summary>Announces items that the hero has just received and can put up for auction. Each item is announced once.</summary>
public class AuctionNewGetShowModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    readonly List<string> newAuctions = [];
    readonly HashSet<string> announcedGuids = [];
    string m_ShowingAuction = "";
    bool serverInited;

    public event Action? newAcutionRefreshEvent;

    /// <summary>Guid of the announced item, or empty.</summary>
    public string showingAuction { get => m_ShowingAuction; private set => Signals.Change(ref m_ShowingAuction, value, newAcutionRefreshEvent); }

    static PackModel Packs => PackModel.Instance;

    public override void Init() => Packs.refreshItemCountEvent += OnGetItem;
    public void OnBeforePlayerDataInitialize() => serverInited = false;
    public void OnPlayerLoginOk() => serverInited = true;

    void OnGetItem(PackType pack, int grid, int item)
    {
        if (pack != PackType.Item || !serverInited) return;
        // Drops items that were equipped, sold or moved out of the bag meanwhile.
        newAuctions.RemoveAll(static guid => Packs.GetItemByGuid(guid) is not { packType: PackType.Item, isAuction: true });
        if (Packs.GetItemByIndex(PackType.Item, grid) is { isAuction: true } found && announcedGuids.Add(found.guid)) newAuctions.Add(found.guid);
        RefreshShowingAuction();
    }

    void RefreshShowingAuction() => showingAuction = newAuctions.FirstOrDefault("");

    public void ReportConfirmAuction(string guid)
    {
        newAuctions.Remove(guid);
        RefreshShowingAuction();
    }
}

/// <summary>Notice about a new item in the bag that the player can put up for auction.</summary>
public class AuctionNewGetBehaviour : PushPanel
{
    ItemCell m_Item;
    Label m_ItemName;
    PressButton m_Close, m_Use;

    static AuctionNewGetShowModel Model => AuctionNewGetShowModel.Instance;
    static ItemModel? ShownItem => PackModel.Instance.GetItemByGuid(Model.showingAuction);

    public override int Priority => 1;

    public override void Init()
    {
        Model.newAcutionRefreshEvent += Display;
        m_Close.SetListener(Close);
        m_Use.SetListener(Use);
        Display();
    }

    public override void UnInit() => Model.newAcutionRefreshEvent -= Display;

    void Display()
    {
        Owner.Active = ShownItem is { config: not null };
        if (ShownItem is not { config: { } row } item) return;
        StartTimeFor(item.guid);
        m_Item.Init(item);
        m_Item.button.SetListener(() => ItemTipUtility.Show(item.guid, true));
        m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
    }

    static void Close() => Model.ReportConfirmAuction(Model.showingAuction);

    static void Use()
    {
        if (ShownItem is { } item) ItemOperateUtility.Instance.PutAway(item.guid);
        Close();
    }
}

/// <summary>Notice that an item which the player watches was put up for auction.</summary>
public class MyFocusAuctionBehaviour : PushPanel
{
    TreeObject m_Container;
    ItemCell m_ItemCell;
    Label m_ItemName;
    PressButton m_Close, m_Goto;

    static AuctionModel Model => AuctionModel.Instance;

    public override int Priority => 1;
    public override bool IsActive() => Owner.Active && m_Container.Active;

    public override void Init()
    {
        Owner.Active = true;
        Model.onFocusAuctionRefresh += Display;
        NewBieCenter.Instance.guideCompletedEvent += OnGuideCompleted;
        m_Close.SetListener(OnClose);
        m_Goto.SetListener(Goto);
        Display();
    }

    public override void UnInit()
    {
        Model.onFocusAuctionRefresh -= Display;
        NewBieCenter.Instance.guideCompletedEvent -= OnGuideCompleted;
        m_Container.Active = false;
    }

    /// <summary>Stays hidden while a tutorial runs.</summary>
    void Display()
    {
        FocusAuctionItem item = default;
        m_Container.Active = !NewBieCenter.Instance.inGuiding && Model.TryGetFocusAuctionPop(out item);
        if (!m_Container.Active || ItemConfig.Get(item.itemId) is not { } row) return;
        StartTimeFor(item.itemGuid);
        m_ItemCell.Init(new ItemCellModel(item.itemId, true, 1));
        m_ItemCell.button.SetListener(() => ItemTipUtility.Show(item.itemId));
        m_ItemName.Text = row.ItemName;
    }

    void OnGuideCompleted(int guide) { if (Owner.IsActiveInTree) StartRoutine(DisplayNextFrame()); }

    IEnumerator DisplayNextFrame()
    {
        yield return null;
        Display();
    }

    void OnClose()
    {
        Model.RemoveFocusItemPop();
        Display();
    }

    void Goto()
    {
        if (Model.TryGetFocusAuctionPop(out var item)) Model.LocationMyFocusItem(item.itemGuid);
        OnClose();
    }
}

/// <summary>Link to an auction listing in a chat message: &lt;a&gt;Look at this|auctionbidding=guid&lt;/a&gt;.</summary>
[RichEvent(RichTextEventEnum.AuctionBidding)]
sealed class AuctionLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Text("auctionbidding")?.Trim('"') is { Length: > 0 } guid) AuctionModel.Instance.LocationItemByGuid(guid);
        return false;
    }
}
