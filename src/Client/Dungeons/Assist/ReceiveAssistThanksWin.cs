namespace Vexal.UI;

/// <summary>Shows a thanks gift that the hero has received for helping.</summary>
public class ReceiveAssistThanksWin : ThanksWindow
{
    PressButton Thanks, AddFriend;
    CommonItemBaisc MyItem;
    ImageEx PlayerIcon;
    Label PlayerName, PlayerLV;

    protected override void AddListeners() => Thanks.AddListener(CollectGift);

    protected override void OnPreOpen()
    {
        if (Model.receiveAssistThanksGift is not { } gift) return;
        ShowBossOrDungeon(gift.MapID, gift.NPCID, "ReceiveAssistThanks", "ReceiveAssistThanks1");
        ShowGift(MyItem, AssistThanksGiftConfig.Get((int)gift.ItemID)?.AssistReward);
        PlayerIcon.SetSprite(GeneralDefine.GetJobHeadPortrait(gift.Job, 0));
        PlayerName.Text = UIHelper.FormatPlayerText(gift.PlayerName);
        PlayerLV.Text = Language.Get("Z1024", gift.LV);
        AddFriend.SetActive(!IsFriend(gift.PlayerID));
        AddFriend.SetListener(() => SendFriendRequest(gift.PlayerID));
    }

    protected override void OnPreClose() => Model.receiveAssistThanksGift = null;

    /// <summary>Collects the gift. If there are more gifts, the next one is shown.</summary>
    void CollectGift()
    {
        Model.GetAssistThanksGift(0);
        bool hasMoreGifts = Model.ThanksGiftCount > 1;
        CloseClick();
        if (hasMoreGifts) Model.GetAssistThanksGift(1);
    }
}
