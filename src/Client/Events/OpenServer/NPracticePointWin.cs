namespace Vexal.UI;

/// <summary>
/// Page of the event that multiplies realm points. Shows the factor, how many additional points the hero has received and their limit, and a
/// button to the daily quests.
/// </summary>
public class NPracticePointWin : CampaignPage
{
    Label activeRuleText, getRealmPointText;
    Picture multipleRealmImg;
    PressButton gotoBtn;

    static MultipleRealmPointModel Model => MultipleRealmPointModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        gotoBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc1));
        ListenWhileOpen(Model, nameof(MultipleRealmPointModel.UpdateRealmPointEvent), Show);
    }

    protected override void OnAfterOpen() => Model.SetDayRemind();

    protected override void Show()
    {
        if (!Campaigns.TryGetOperation<OperationMultipleRealmPoint>(Campaign.Kind, out var record)) return;
        if (GeneralDefine.multipleRealmImgDict.TryGetValue(record.multiplePractice, out var icon)) multipleRealmImg.SetSprite(icon);
        activeRuleText.Text = Language.Get("MultipleXXDRemind", OperationMultiExp.FormatFactor(record.multiplePractice));
        getRealmPointText.Text = Language.Get("RealmPractice115", $"{Model.alreadyRealmPoint}/{record.limitRealmPoint}");
    }
}
