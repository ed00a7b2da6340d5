using Vexal.UI;

/// <summary>Button for the new items that a boss drops. It opens a window that shows them.</summary>
public class NewDropItemTrigger : Component
{
    const int Purple = 3;

    PressButton m_Button;
    Picture m_Frame;
    int newDropId;

    protected override void OnCreated() => m_Button.AddListener(() =>
    {
        NewDropItemModel.Instance.newDropGroupId = newDropId;
        WindowCenter.Instance.Open<NewDropItemWin>();
    });

    public void Display(int newDropId)
    {
        this.newDropId = newDropId;
        if (m_Frame.IfAlive() is { } frame) UIHelper.SetItemBackGround(frame, NewDropItemGroupConfig.Get(newDropId)?.quality ?? Purple);
    }
}
