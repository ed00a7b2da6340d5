namespace Vexal.UI;

/// <summary>A page of the auction house whose listings are all loaded at once.</summary>
public abstract class AuctionListWin : Window
{
    protected ScrollerController m_ScrollerController;
    TreeObject m_Nothing;
    protected List<string> guids { get; private set; } = [];
    /// <summary>False while the page waits for its list. An empty one then doesn't mean that there are no listings.</summary>
    protected bool hasArrived = true;

    protected static AuctionModel Model => AuctionModel.Instance;

    protected abstract IEnumerable<string> ListedGuids { get; }

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += (_, cell) => ((AuctionCell)cell).Show(guids[cell.index]);
        ListenWhileOpen(Model, nameof(AuctionModel.fairyAuctionRefresh), ResetUpdate);
        ListenWhileOpen(Model, nameof(AuctionModel.onAuctionRemove), ResetUpdate);
        ListenWhileOpen(Model, nameof(AuctionModel.auctionItemRefresh), AuctionItemUpdate);
        // The server doesn't report listings that were sold while the connection was lost.
        RefreshAfterReconnect(ResetUpdate);
    }

    protected override void OnPreOpen() => ResetUpdate();

    protected virtual void ResetUpdate()
    {
        guids = [.. ListedGuids];
        m_Nothing.Active = guids.Count == 0 && hasArrived;
        m_ScrollerController.Fill(guids.Count);
    }

    protected void AuctionItemUpdate() => m_ScrollerController.m_Scorller.RefreshVisible();

    protected void JumpTo(string guid) { if (guids.IndexOf(guid) is >= 0 and var row) m_ScrollerController.JumpIndex(row); }

    /// <summary>Sorts listings: first those that the hero has bid for or can equip, then the oldest.</summary>
    protected static IEnumerable<string> SortForBidder(IEnumerable<string> guids) =>
        from guid in guids
        let item = Model.TryGetAuctionItem(guid, out var known) ? known : null
        orderby Model.IsMyTopPrice(guid) descending, Model.IsParticipateInBidding(guid) descending,
            AuctionLogicUtil.IsSatisfyEquipBetterEquip(item) descending, item?.putAwayTime ?? DateTime.MaxValue, item?.config?.Sortpriority
            ?? int.MaxValue, guid
        select guid;
}

/// <summary>Listings of the guild. During the first hour only its members can bid.</summary>
public class FamilyAuctionWin : AuctionListWin
{
    protected override IEnumerable<string> ListedGuids => SortForBidder(Model.GetFairyAuctionItems()
        .Where(static guid => Model.TryGetFairyAuctionItem(guid, out var item) && item.auctionType == AuctionItemConfig.GuildSale));

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(AuctionModel.myBiddingAuctionRefresh), AuctionItemUpdate);
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        JumpTo(Model.locationGuid);
        Model.locationGuid = "";
    }
}

/// <summary>Listings that pay the hero: his own, and guild listings of which he gets a share.</summary>
public class MyAuctionWin : AuctionListWin
{
    protected override IEnumerable<string> ListedGuids =>
        from guid in Model.GetMyAuctionItems()
        let item = Model.TryGetMyAuctionItem(guid, out var known) ? known : null
        orderby item?.auctionType ?? int.MaxValue, item is { biddingPrice: > 0 } descending, item?.config?.Sortpriority ?? int.MaxValue, guid
        select guid;

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(AuctionModel.myAuctionRefresh), ResetUpdate);
    }
}

/// <summary>Listings of the items that the player watches.</summary>
public class MyFocusWin : AuctionListWin
{
    protected override IEnumerable<string> ListedGuids => SortForBidder(Model.GetMyFocusAutionItems());

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(AuctionModel.myFocusAuctionRefresh), () =>
        {
            hasArrived = true;
            ResetUpdate();
        });
        ListenWhileOpen(Model, nameof(AuctionModel.myBiddingAuctionRefresh), ResetUpdate);
        // After a new listing or a reconnect, only the server knows the complete list.
        ListenWhileOpen(Model, nameof(AuctionModel.onFocusAuctionRefresh), AuctionInquiry.Instance.SendQueryAttentionAuctionItem);
        RefreshAfterReconnect(AuctionInquiry.Instance.SendQueryAttentionAuctionItem);
    }

    protected override void OnPreOpen()
    {
        hasArrived = Model.alreadyQueryMyFocus;
        if (!hasArrived) AuctionInquiry.Instance.SendQueryAttentionAuctionItem();
        Model.alreadyQueryMyFocus = false;
        base.OnPreOpen();
    }

    protected override void ResetUpdate()
    {
        base.ResetUpdate();
        if (Model.IsLocatingFocus) JumpTo(Model.locationMyFocusGuid);
    }

    protected override void OnPreClose() => (Model.locationMyFocusGuid, Model.alreadyQueryMyFocus) = ("", false);
}

/// <summary>Shown when the player wants to put up an item that can no longer be auctioned because it has expired.</summary>
public class CancelAuctionConfirmWin : PopConfirmWin;
