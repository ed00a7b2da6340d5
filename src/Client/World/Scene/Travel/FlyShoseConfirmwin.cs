namespace Vexal.UI;

/// <summary>Travelling at once costs diamonds if the hero has no flying boots. This window asks the player.</summary>
public partial class FlyShoseConfirmwin : Window
{
    public enum UseEnvironment { Task, LocalMap }

    const int BoundDiamonds = 2;

    /// <summary>The feature that has opened the window. For the local map, the callback runs after the player has agreed.</summary>
    public static UseEnvironment useEnvironment { get; set; }
    public static Action? confirmCallBack { get; set; }

    PressButton m_CloseButton, m_OKButton, m_Cancel, m_button;
    TickBox m_Toggle;
    RichText m_ContentText;
    Label m_Text;
    Picture m_Image;
    int FlyShoseID, NeedMoney = 1;

    static PlayerMainDate Hero => PlayerMainDate.Instance;

    protected override void BindController()
    {
        var pay = FuncConfigConfig.Get("TransportPay");
        (FlyShoseID, NeedMoney) = (Numbers.ReadOr<int>(pay?.Numerical1 ?? ""), Numbers.ReadOr(pay?.Numerical2 ?? "", 1));
        m_Text.Text = Language.Get("FlyShoseConfirmwin_Text1", NeedMoney);
        if (ItemConfig.Get(FlyShoseID) is { } boots) m_Image.SetSprite(boots.IconKey);
    }

    protected override void AddListeners()
    {
        m_Cancel.AddListener(CloseClick);
        m_OKButton.AddListener(OnclickOKButton);
        m_button.AddListener(() => ItemTipUtility.Show(FlyShoseID));
    }

    protected override void OnAfterOpen()
    {
        m_Toggle.IsOn = Hero.IsFlyShoseBool;
        m_Toggle.SetActive(useEnvironment == UseEnvironment.Task);
        var tasks = TaskModel.Instance;
        bool isKnown = tasks.TryGetTaskData(Hero.FlyShoseTaskID, out var task) && useEnvironment == UseEnvironment.Task;
        m_ContentText.SetActive(isKnown);
        if (isKnown && TASKINFOConfig.Get(task!.InforList) is { } text)
            m_ContentText.Text = TaskAllocation.Instance.GetTaskInfo(TaskAllocation.AddTeleportLink(text.show_writing), task.ID);
    }

    void OnclickOKButton()
    {
        if (UIHelper.GetMoneyCnt(BoundDiamonds) < (ulong)NeedMoney)
        {
            SysNotifyMgr.Instance.ShowTip("LackMoney", BoundDiamonds);
            return;
        }
        var callback = confirmCallBack;
        confirmCallBack = null;
        if (useEnvironment == UseEnvironment.LocalMap) callback?.Invoke();
        else
        {
            // The question can only be turned off together with a confirmation.
            Hero.IsFlyShoseBool = m_Toggle.IsOn;
            TaskModel.Instance.FollowLink(Hero.FlyShoseTaskID, () => m_ContentText.ExcuteHref(1, 0));
        }
        CloseClick();
    }

    protected override void OnAfterClose() => confirmCallBack = null;
}
