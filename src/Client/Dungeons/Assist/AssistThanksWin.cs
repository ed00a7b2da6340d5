/*
 * Shows the preview that DungeonAssistModel keeps in assistThanksGift, which must be set before
 * the window opens, and sends the gift when the player confirms. The window adds one cell for each
 * helper and passes it only an index, with which the cell finds its helper in the same preview.
 * Closing clears the preview, whether or not the gift was sent.
 */
namespace Vexal.UI;

/// <summary>The hero sends thanks gifts to his helpers and sees the gift that he gets himself.</summary>
public class AssistThanksWin : ThanksWindow
{
    ScrollerController AssistCtrl;
    PressButton OneKeyAddFriend, Thanks;
    CommonItemBaisc MyItem, ThanksItem;

    protected override void AddListeners()
    {
        Thanks.AddListener(() =>
        {
            // Sends before closing, because OnPreClose clears the preview that holds the item id.
            if (Model.assistThanksGift is { } gift) Send(new CB014_tagCGUseAssistThanksGift { ItemID = gift.ItemID });
            CloseClick();
        });
        OneKeyAddFriend.AddListener(static () =>
        {
            foreach (var helper in Model.assistThanksGift?.AssistPlayerList ?? []) if (!IsFriend(helper.PlayerID)) SendFriendRequest(helper.PlayerID);
        });
        AssistCtrl.OnRefreshCell += static (type, cell) => ((AssistThanksCell)cell).Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        if (Model.assistThanksGift is not { } gift) return;
        ShowBossOrDungeon(gift.MapID, gift.NPCID, "AssistBossThanks", "AssistBossThanks1");
        AssistCtrl.Refresh();
        // If the list is null, the comparison is false at once and no cell is added.
        for (int i = 0; i < gift.AssistPlayerList?.Length; i++) AssistCtrl.AddCell(ScrollerDataType.Normal, i);
        AssistCtrl.Restart();
        var row = AssistThanksGiftConfig.Get((int)gift.ItemID);
        ShowGift(MyItem, row?.RequestReward);
        ShowGift(ThanksItem, row?.AssistReward);
    }

    protected override void OnPreClose() => Model.assistThanksGift = null;
}

/// <summary>A helper who gets a thanks gift.</summary>
public class AssistThanksCell : CellView
{
    ImageEx PlayerIcon;
    Label PlayerName, PlayerLV;
    PressButton AddFriend;

    public void Display(int index)
    {
        // Leaves the cell as it is if the preview is already cleared or the index is beyond the
        // list.
        if (DungeonAssistModel.Instance.assistThanksGift?.AssistPlayerList?.ElementAtOrDefault(index) is not { } helper)
            return;
        PlayerIcon.SetSprite(GeneralDefine.GetJobHeadPortrait(helper.Job, 0));
        PlayerName.Text = UIHelper.FormatPlayerText(helper.PlayerName);
        PlayerLV.Text = Language.Get("Z1024", helper.LV);
        AddFriend.SetActive(!ThanksWindow.IsFriend(helper.PlayerID));
        AddFriend.SetListener(() => ThanksWindow.SendFriendRequest(helper.PlayerID));
    }
}
