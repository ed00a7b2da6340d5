using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Listings for the whole server, by category. They are loaded in pages: the first when the window opens or the filter changes, the others when
/// the player scrolls near an end of the list.
/// </summary>
public class FullServiceAuctionWin : Window
{
    const int DefaultCategory = 1, FilterLists = 2, MinRowsBelow = 3, ChoiceHeight = 34, ChoicePadding = 12;
    const float QueryDelaySeconds = 2;

    ScrollerController m_ClassifyController, m_ChildClassifyController, m_AuctionController;
    AuctionChildClassifyBehaviour[] m_ChildClassifys = [];
    /// <summary>Where the drop-down of each filter list is placed.</summary>
    UIRect[] m_ChildClassifyPositions = [];
    TreeObject m_ContainerChildClassify, m_Nothing, m_Line;

    /// <summary>Guids in the order of the rows. An empty string is an empty row at the end.</summary>
    readonly List<string> itemGuids = [];
    int emptyCount, openFilterList;
    /// <summary>The player has changed the filter. A new query is sent at most once a second.</summary>
    bool queryDirty;
    Routine? queryDelay;

    static AuctionModel Model => AuctionModel.Instance;
    internal static AuctionConfig? SelectedCategory => AuctionConfig.Get(Model.selectClassifyId);

    protected override void AddListeners()
    {
        m_ClassifyController.OnRefreshCell += static (_, cell) => ((ServerAuctionClassifyCell)cell).Display();
        m_ChildClassifyController.OnRefreshCell += (_, cell) =>
            ((AuctionChoiceCell)cell).Display(SelectedCategory!.GetChoices(openFilterList).Names.ElementAtOrDefault(cell.index));
        m_AuctionController.OnRefreshCell += (_, cell) => ((FullServiceAuctioncell)cell).Show(itemGuids[cell.index], itemGuids.Count - emptyCount);
        m_AuctionController.onValueChange += OnValueChange;
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), PerSecond);
        // The server doesn't report new listings, so an empty list asks for them once a minute.
        ListenWhileOpen(TimeMgr.Instance, nameof(TimeMgr.OnMinuteEvent), () => { if (m_Nothing.Active) queryDirty = true; });
        ListenWhileOpen(Model, nameof(AuctionModel.serverAuctionRefresh), DisplayAuctionItems);
        ListenWhileOpen(Model, nameof(AuctionModel.onAuctionRemove), DisplayAuctionItems);
        ListenWhileOpen(Model, nameof(AuctionModel.myBiddingAuctionRefresh), DisplayAuctionItems);
        ListenWhileOpen(Model, nameof(AuctionModel.auctionItemRefresh), m_AuctionController.m_Scorller.RefreshVisible);
        ListenWhileOpen(Model, nameof(AuctionModel.selectClassifyRefresh), SelectClassifyRefresh);
        // Listings may have changed while the connection was lost.
        RefreshAfterReconnect(() => queryDirty = true);
    }

    protected override void OnPreOpen()
    {
        Model.isAuctionWindowOpen = queryDirty = false;
        Model.selectClassifyId = DefaultCategory;
        Model.childClassifyIndex = new(PlayerDatas.Instance.baseData.Job, 0);
        m_ContainerChildClassify.Active = false;
        ResetServerAuctionInquiry();
        ShowCategories();
        DisplayAuctionItems();
        if (itemGuids.IndexOf(Model.locationGuid) is >= 0 and var row) m_AuctionController.JumpIndex(row);
        (Model.isLocationQuery, Model.locationGuid) = (false, "");
        ShowFilters();
    }

    protected override void OnActived()
    {
        base.OnActived();
        StopRoutine(queryDelay);
        queryDelay = StartRoutine(EnableQueriesAfterDelay());
    }

    static IEnumerator EnableQueriesAfterDelay()
    {
        yield return Waits.Seconds(QueryDelaySeconds);
        Model.isAuctionWindowOpen = true;
    }

    protected override void OnPreClose() => StopRoutine(queryDelay);

    /// <summary>Requests the first page, unless the list was already loaded to show one certain listing.</summary>
    static void ResetServerAuctionInquiry()
    {
        Model.ResetServerAuctionInquiry();
        if (!Model.isLocationQuery) Model.SendInquiryServerAcution(Model.GetQueryIndex(), "", AuctionQuery.After, AuctionModel.PageSize);
    }

    /// <summary>
    /// Asks for the first page if the player has chosen another list. Otherwise the rows are drawn again: the last ones ask for the next page,
    /// and while the player scrolled to them it may have been too early to ask.
    /// </summary>
    void PerSecond()
    {
        if (queryDirty)
        {
            ResetServerAuctionInquiry();
            // The new list is shown from its start.
            m_AuctionController.JumpIndex(0);
        }
        else m_AuctionController.m_Scorller.RefreshVisible();
        queryDirty = false;
    }

    void ShowCategories()
    {
        m_ClassifyController.Refresh();
        foreach (int id in AuctionConfig.GetKeys().Order(StringComparer.Ordinal).Select(Numbers.ReadOr<int>))
            m_ClassifyController.AddCell(ScrollerDataType.Normal, id, static cell => Model.selectClassifyId = cell.index);
        m_ClassifyController.Restart();
    }

    void SelectClassifyRefresh()
    {
        Model.childClassifyIndex = Int2.zero;
        m_ContainerChildClassify.Active = false;
        queryDirty = true;
        ShowFilters();
        m_ClassifyController.m_Scorller.RefreshVisible();
    }

    void ShowFilters()
    {
        for (int list = 0; list < FilterLists; list++)
        {
            m_ChildClassifys[list].SetActive(SelectedCategory?.GetChoices(list).Values is { Length: > 0 });
            m_ChildClassifys[list].Display(this, list);
        }
        m_Line.Active = !m_ChildClassifys[0].Owner.Active;
    }

    /// <summary>Opens the drop-down of a filter list, or closes it if it is open.</summary>
    internal void DisplayChildClassify(int list)
    {
        bool wasOpen = m_ContainerChildClassify.Active && openFilterList == list;
        m_ContainerChildClassify.Active = !wasOpen;
        if (wasOpen || SelectedCategory is not { } kind) return;
        openFilterList = list;
        m_ContainerChildClassify.At.LocalPosition = m_ChildClassifyPositions[kind.GetChoices(0).Values.Length > 0 ? list : 0].At.LocalPosition;
        int choices = kind.GetChoices(list).Values.Length;
        m_ContainerChildClassify.Get<UIRect>()!.Height = choices * ChoiceHeight + ChoicePadding;
        m_ChildClassifyController.Fill(choices, cell => SelectFilter(list, cell.index));
    }

    void SelectFilter(int list, int choice)
    {
        m_ContainerChildClassify.Active = false;
        if (Model.childClassifyIndex[list] == choice) return;
        Model.childClassifyIndex[list] = choice;
        queryDirty = true;
        ShowFilters();
    }

    void DisplayAuctionItems()
    {
        var top = Model.isQueryFront ? itemGuids.FirstOrDefault("") : "";
        itemGuids.Clear();
        if (!Model.isLocationQuery && !Model.queryFowardAble) itemGuids.AddRange(PushMyBiddingItems());
        itemGuids.AddRange(Model.GetServerAuctionItems().Except(itemGuids).ToArray());
        // While an answer is missing, there may be more listings.
        m_Nothing.Active = itemGuids.Count == 0 && !Model.queryAfterwardAble;
        // The row that was at the top must stay there, so enough rows are needed below it.
        int target = top == "" ? -1 : itemGuids.IndexOf(top);
        emptyCount = Math.Max(0, target + 1 + MinRowsBelow - itemGuids.Count);
        itemGuids.AddRange(Enumerable.Repeat("", emptyCount));
        m_AuctionController.Fill(itemGuids.Count);
        if (target >= 0) m_AuctionController.JumpIndex(target);
        Model.isQueryFront = false;
    }

    /// <summary>Listings that the hero has bid for come first, led by those where he is the highest bidder.</summary>
    static IEnumerable<string> PushMyBiddingItems() => Model.GetMyBiddingAuctionItems()
        .Where(static guid => Model.TryGetMyBiddingAuctionItem(guid, out var item) && item.auctionType == AuctionItemConfig.ServerSale
            && AuctionLogicUtil.IsQueryType(Model.GetQueryIndex(), item.item))
        .OrderByDescending(Model.IsMyTopPrice);

    void OnValueChange(Vector2 position)
    {
        if (position.Y >= 1 && itemGuids.FirstOrDefault("") is { Length: > 0 } first && Model.SatisfyQueryAuction(AuctionQuery.Before))
            Model.SendInquiryServerAcution(Model.GetQueryIndex(), first, AuctionQuery.Before, AuctionModel.PageSize);
    }
}

/// <summary>One category in the list on the left.</summary>
public class ServerAuctionClassifyCell : CellView
{
    Label m_ClassifyName, m_SelectName;
    TreeObject m_ContainerSelect;

    internal void Display()
    {
        m_ClassifyName.Text = m_SelectName.Text = AuctionConfig.Get(index)?.TypeName ?? "";
        m_ContainerSelect.Active = index == AuctionModel.Instance.selectClassifyId;
    }
}

/// <summary>Shows the chosen value of a filter list. A press opens its drop-down.</summary>
public class AuctionChildClassifyBehaviour : Component
{
    Label m_ClassifyName;
    PressButton m_Func;

    internal void Display(FullServiceAuctionWin parent, int list)
    {
        int chosen = AuctionModel.Instance.childClassifyIndex[list];
        m_ClassifyName.Text = FullServiceAuctionWin.SelectedCategory?.GetChoices(list).Names.ElementAtOrDefault(chosen) ?? "";
        m_Func.SetListener(() => parent.DisplayChildClassify(list));
    }
}

/// <summary>One value in the drop-down of a filter list.</summary>
public class AuctionChoiceCell : CellView
{
    Label m_Text;

    internal void Display(string? name) => m_Text.Write(name);
}
