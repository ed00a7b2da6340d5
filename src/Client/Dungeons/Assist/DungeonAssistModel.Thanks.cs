using Vexal.UI;

// Thanks gifts: those that the hero sends to helpers, and those that he gets for helping.
public partial class DungeonAssistModel
{
    /// <summary>The gift that the hero is about to send.</summary>
    public HB004_tagGCUseAssistThanksGiftPreview? assistThanksGift;
    /// <summary>The gift that the hero has received.</summary>
    public HB005_tagGCGetAssistThanksGiftPreview? receiveAssistThanksGift;
    /// <summary>When the player asked for the next gift.</summary>
    double giftRequestTime = double.PositiveInfinity;

    public event Action? UpdateRedpointEvent;

    /// <summary>Number of thanks gifts that the hero can still collect.</summary>
    public int ThanksGiftCount => main_ThanksRedpoint.count;

    public void OnUseAssistThanksGiftPreview(HB004_tagGCUseAssistThanksGiftPreview record)
    {
        assistThanksGift = record;
        if (!WindowCenter.Instance.IsOpen<AssistThanksWin>()) WindowCenter.Instance.Open<AssistThanksWin>();
    }

    public void OnGetAssistThanksGiftPreview(HB005_tagGCGetAssistThanksGiftPreview record)
    {
        if (!WindowCenter.Instance.IsPlayerWaitingSince(giftRequestTime)) return;
        receiveAssistThanksGift = record;
        if (!WindowCenter.Instance.IsOpen<ReceiveAssistThanksWin>()) WindowCenter.Instance.Open<ReceiveAssistThanksWin>();
    }

    public void OnGetAssistThanksGiftCount(HB006_tagGCCanGetAssistThanksGiftCount record)
    {
        SetRedpoint(main_ThanksRedpoint, record.CanGetCount, RedPointState.Simple);
        Signals.RaiseEach(UpdateRedpointEvent);
    }

    /// <param name="isPreview">1 asks what the next gift is, 0 collects it.</param>
    public void GetAssistThanksGift(int isPreview)
    {
        if (isPreview == 1) giftRequestTime = Clocks.Game;
        Send(new CB015_tagCGGetAssistThanksGift { IsPreview = (byte)isPreview });
    }
}
