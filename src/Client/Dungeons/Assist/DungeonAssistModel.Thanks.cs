using Vexal.UI;

// Gifts of those whom somebody helped.
public partial class DungeonAssistModel
{
    /// <summary>The thanks that the hero is about to send, and those that wait for him.</summary>
    public HB004_tagGCUseAssistThanksGiftPreview? assistThanksGift;
    public HB005_tagGCGetAssistThanksGiftPreview? receiveAssistThanksGift;

    public event Action? UpdateRedpointEvent;

    /// <summary>How many have thanked the hero and wait to be read.</summary>
    public int ThanksGiftCount => main_ThanksRedpoint.count;

    public void OnUseAssistThanksGiftPreview(HB004_tagGCUseAssistThanksGiftPreview record)
    {
        assistThanksGift = record;
        if (!WindowCenter.Instance.IsOpen<AssistThanksWin>()) WindowCenter.Instance.Open<AssistThanksWin>();
    }

    public void OnGetAssistThanksGiftPreview(HB005_tagGCGetAssistThanksGiftPreview record)
    {
        receiveAssistThanksGift = record;
        if (!WindowCenter.Instance.IsOpen<ReceiveAssistThanksWin>()) WindowCenter.Instance.Open<ReceiveAssistThanksWin>();
    }

    public void OnGetAssistThanksGiftCount(HB006_tagGCCanGetAssistThanksGiftCount record)
    {
        Show(main_ThanksRedpoint, record.CanGetCount, RedPointState.Simple);
        Signals.RaiseEach(UpdateRedpointEvent);
    }

    /// <summary>1 asks what the next one is, 0 takes it.</summary>
    public void GetAssistThanksGift(int isPreview) => Send(new CB015_tagCGGetAssistThanksGift { IsPreview = (byte)isPreview });
}
