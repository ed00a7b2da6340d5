namespace Vexal.UI;

/// <summary>What both windows of thanks do: where it was, what there is to give, and who might become a friend.</summary>
public abstract class ThanksWindow : Window
{
    protected Label AssistBossText;

    protected static DungeonAssistModel Model => ModelCenter.Instance.GetModel<DungeonAssistModel>();
    protected static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    internal static bool IsFriend(uint playerId) =>
        ModelCenter.Instance.GetModel<FriendsModel>().GetFirendInfo(playerId, GroupType.Friend) is not null;
    internal static void Befriend(uint playerId) => Send(new CB301_tagCGAddFriend { TagID = playerId });

    /// <summary>The first text names the beast, the second only the place.</summary>
    protected void ShowPlace(uint map, uint npc, string against, string within)
    {
        var beast = NPCConfig.Get((int)npc);
        AssistBossText.Text = beast is null ? Language.Get(within, MapConfig.Get((int)map)?.Name)
            : Language.Get(against, MapConfig.Get((int)map)?.Name, beast.charName, beast.NPCLV);
    }

    /// <summary>Item and count, with "|" between them.</summary>
    protected static void ShowGift(CommonItemBaisc cell, string? gift)
    {
        int[] parts = [.. (gift ?? "").Split('|').Select(static part => Numbers.ReadOr(part, 0))];
        cell.SetActive(parts.Length == 2);
        if (parts is not [var item, var count]) return;
        cell.Init(new ItemCellModel(item, true, (ulong)count));
        cell.button.SetListener(() => ItemTipUtility.Show(item));
    }
}

/// <summary>The hero thanks those who helped him: a gift for each, and one for himself.</summary>
public class AssistThanksWin : ThanksWindow
{
    ScrollerController AssistCtrl;
    PressButton close, OneKeyAddFriend, Thanks;
    CommonItemBaisc MyItem, ThanksItem;

    protected override void AddListeners()
    {
        close.AddListener(CloseClick);
        Thanks.AddListener(() =>
        {
            if (Model.assistThanksGift is { } gift) Send(new CB014_tagCGUseAssistThanksGift { ItemID = gift.ItemID });
            CloseClick();
        });
        OneKeyAddFriend.AddListener(static () =>
        {
            foreach (var helper in Model.assistThanksGift?.AssistPlayerList ?? []) if (!IsFriend(helper.PlayerID)) Befriend(helper.PlayerID);
        });
        AssistCtrl.OnRefreshCell += static (type, cell) => ((AssistThanksCell)cell).Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        if (Model.assistThanksGift is not { } gift) return;
        ShowPlace(gift.MapID, gift.NPCID, "AssistBossThanks", "AssistBossThanks1");
        AssistCtrl.Refresh();
        for (int i = 0; i < gift.AssistPlayerList?.Length; i++) AssistCtrl.AddCell(ScrollerDataType.Normal, i);
        AssistCtrl.Restart();
        var row = AssistThanksGiftConfig.Get((int)gift.ItemID);
        ShowGift(MyItem, row?.RequestPlayerAward);
        ShowGift(ThanksItem, row?.AssistPlayerAward);
    }

    protected override void OnPreClose() => Model.assistThanksGift = null;
}

/// <summary>Somebody who helped.</summary>
public class AssistThanksCell : CellView
{
    ImageEx PlayerIcon;
    Label PlayerName, PlayerLV;
    PressButton AddFriend;

    public void Display(int position)
    {
        if (ModelCenter.Instance.GetModel<DungeonAssistModel>().assistThanksGift?.AssistPlayerList?.ElementAtOrDefault(position) is not { } helper)
            return;
        PlayerIcon.SetSprite(GeneralDefine.GetJobHeadPortrait(helper.Job, 0));
        PlayerName.Text = UIHelper.GivenName(helper.PlayerName);
        PlayerLV.Text = Language.Get("Z1024", helper.LV);
        AddFriend.SetActive(!ThanksWindow.IsFriend(helper.PlayerID));
        AddFriend.SetListener(() => ThanksWindow.Befriend(helper.PlayerID));
    }
}

/// <summary>Somebody thanks the hero for his help.</summary>
public class ReceiveAssistThanksWin : ThanksWindow
{
    PressButton close, Thanks, CloseThanks, AddFriend;
    CommonItemBaisc MyItem;
    ImageEx PlayerIcon;
    Label PlayerName, PlayerLV;

    protected override void AddListeners()
    {
        close.AddListener(CloseClick);
        Thanks.AddListener(ThankBack);
        CloseThanks.AddListener(ThankBack);
    }

    protected override void OnPreOpen()
    {
        if (Model.receiveAssistThanksGift is not { } gift) return;
        ShowPlace(gift.MapID, gift.NPCID, "ReceiveAssistThanks", "ReceiveAssistThanks1");
        ShowGift(MyItem, AssistThanksGiftConfig.Get((int)gift.ItemID)?.AssistPlayerAward);
        PlayerIcon.SetSprite(GeneralDefine.GetJobHeadPortrait(gift.Job, 0));
        PlayerName.Text = UIHelper.GivenName(gift.PlayerName);
        PlayerLV.Text = Language.Get("Z1024", gift.LV);
        AddFriend.SetActive(!IsFriend(gift.PlayerID));
        AddFriend.SetListener(() => Befriend(gift.PlayerID));
    }

    protected override void OnPreClose() => Model.receiveAssistThanksGift = null;

    /// <summary>When more than one has thanked him, the next follows.</summary>
    void ThankBack()
    {
        Model.GetAssistThanksGift(0);
        bool more = Model.ThanksGiftCount > 1;
        CloseClick();
        if (more) Model.GetAssistThanksGift(1);
    }
}
