using Vexal.UI;

/// <summary>A beast leaves something new; a press shows what.</summary>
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
        if (m_Frame.Live() is { } frame) UIHelper.SetItemBackGround(frame, NewDropItemGroupConfig.Get(newDropId)?.quality ?? Purple);
    }
}
