namespace Vexal.UI;

/// <summary>Additions to a message: emoticons, recent messages, items from the bag, and the bubble style.</summary>
public class ChatExtentWin : Window
{
    const int MinRoomForFace = 5, LastEquipSlot = 14;

    TickBox[] m_Tabs = [];
    TreeObject[] m_Pages = [];
    ScrollerController m_FaceControl, m_QuickChats, m_BagControl, m_ChatBubbleController;

    int presentSelect;
    readonly List<ItemModel> m_DisplayItems = [];

    static ChatCenter Center => ChatCenter.Instance;
    static PackModel Packs => PackModel.Instance;
    static string[] Faces => [.. UIFrameMgr.Inst.GetAllFace().Keys];

    protected override void AddListeners()
    {
        foreach (var (page, tab) in m_Tabs.Index()) tab.Changed.Add(on => { if (on) ShowFromStart(page); });
        m_FaceControl.OnRefreshCell += (_, cell) => ((ChatFaceCell)cell).Show(Faces, OnFaceClick);
        m_QuickChats.OnRefreshCell += (_, cell) => ((ChatQuickCell)cell).m_Text.Text = Texts.EscapeTemplate(Center.recentlyChats[cell.index].display);
        m_BagControl.OnRefreshCell += (_, cell) => ((ChatItemCell)cell).Show(m_DisplayItems, OnItemClick);
        m_ChatBubbleController.OnRefreshCell += static (_, cell) => ((ChatBubbleCell)cell).Display(cell.index);
        ListenWhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), (PackType _, int _, int _) => RefreshPage(2));
        ListenWhileOpen(Center, nameof(ChatCenter.RecentlyChatChangeEvent), () => RefreshPage(1));
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (PlayerDataType type) =>
        {
            if (type is PlayerDataType.LV or PlayerDataType.ExAttr10) RefreshPage(3);
        });
        ListenWhileOpen(ChatBubbleModel.Instance, nameof(ChatBubbleModel.chatBubbleStateRefresh), () => RefreshPage(3));
    }

    protected override void OnPreOpen()
    {
        m_Tabs[0].IsOn = true;
        ShowFromStart(0);
    }

    /// <summary>The list stays where the player has scrolled it, because items come all the time while the hero fights.</summary>
    void RefreshPage(int page) { if (page == presentSelect) Show(page); }

    void ShowFromStart(int page)
    {
        Show(page);
        ((ScrollerController[])[m_FaceControl, m_QuickChats, m_BagControl, m_ChatBubbleController])[page].JumpIndex(0);
    }

    void Show(int page)
    {
        presentSelect = page;
        for (int i = 0; i < m_Pages.Length; i++) m_Pages[i].Active = i == page;
        static int GetRowCount(int count, int inRow) => (count + inRow - 1) / inRow;
        switch (page)
        {
            case 0: m_FaceControl.Fill(GetRowCount(Faces.Length, ChatFaceCell.FacesPerRow)); break;
            case 1: m_QuickChats.Fill(Center.recentlyChats.Count, OnQuickChat); break;
            case 2:
                CollectItems();
                m_BagControl.Fill(GetRowCount(m_DisplayItems.Count, ChatItemCell.ItemsPerRow));
                break;
            default: m_ChatBubbleController.Fill(GetRowCount(ChatBubbleBoxConfig.GetValues().Count, ChatBubbleCell.StylesPerRow)); break;
        }
    }

    /// <summary>Worn items come first.</summary>
    void CollectItems()
    {
        m_DisplayItems.Clear();
        IEnumerable<ItemModel> GetItems(PackType pack) => Packs.GetSinglePack(pack)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>();
        m_DisplayItems.AddRange(GetItems(PackType.Equip).Where(static item => item.config is { EquipPlace: <= LastEquipSlot }));
        m_DisplayItems.AddRange(GetItems(PackType.Item));
    }

    static void OnFaceClick(string face)
    {
        if (Center.chatInputLength + MinRoomForFace <= Center.chatCharacterLimit) Center.ChangeChatValue("#~" + face.PadLeft(3, '0'), true, true);
    }

    /// <summary>Puts a recent message into the input field again, with its items.</summary>
    static void OnQuickChat(CellView cell)
    {
        var message = Center.recentlyChats[cell.index];
        message.Reset();
        Center.ChangeChatValue("", false, true);
        Center.recentlyChat = message;
        Center.ChangeChatValue(message.display, false, true);
    }

    static void OnItemClick(ItemModel item)
    {
        if (Center.recentlyChat is not null) Center.ChangeChatValue("", false, false);
        var name = $"[{item.config?.ItemName}]";
        if (Center.chatInputLength + name.Length > Center.chatCharacterLimit)
        {
            ServerTipDetails.DisplayNormalTip(Language.Get("L1014"));
            return;
        }
        ChatCtrl.Inst.itemPlaceList.Add(item);
        Center.ChangeChatValue(name, true, true);
    }
}

/// <summary>A row of animated emoticons.</summary>
public class ChatFaceCell : CellView
{
    public const int FacesPerRow = 6;

    PressButton[] m_FaceBtns = [];

    public void Show(string[] faces, Action<string> onClick)
    {
        foreach (var (at, button) in m_FaceBtns.Index())
        {
            var face = faces.ElementAtOrDefault(index * FacesPerRow + at);
            button.SetActive(face is not null);
            if (face is null) continue;
            button.Owner.GetOrAdd<UIFrame>().ResetFrame(face);
            button.SetListener(() => onClick(face));
        }
    }
}

/// <summary>A recent message of the hero.</summary>
public class ChatQuickCell : CellView
{
    internal RichText m_Text;
}

/// <summary>A row of the hero's items.</summary>
public class ChatItemCell : CellView
{
    public const int ItemsPerRow = 5;

    ItemCell[] m_Items = [];
    TreeObject[] m_ItemEquips = [];

    public void Show(List<ItemModel> items, Action<ItemModel> onClick)
    {
        foreach (var (at, cell) in m_Items.Index())
        {
            var item = items.ElementAtOrDefault(index * ItemsPerRow + at);
            cell.SetActive(item is not null);
            if (item is null) continue;
            cell.Init(item);
            m_ItemEquips[at].Active = item.packType == PackType.Equip;
            cell.button.SetListener(() => onClick(item));
        }
    }
}
