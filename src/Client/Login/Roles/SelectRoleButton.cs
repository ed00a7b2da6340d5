namespace Vexal.UI;

/// <summary>Button for selecting a job.</summary>
public class SelectRoleButton : Component
{
    public int job;
    PressButton select;
    Picture backGround, icon;

    public void SetListener(Action action) => select.SetListener(action);

    public void SetSelected(bool selected)
    {
        backGround.SetSprite(selected ? "CreateRole_ChoosenBottom_a" : "CreateRole_UnChoosenBottom_a");
        if (CreateRoleConfig.Get(job) is not { } row) return;
        icon.SetSprite(selected ? row.selectIcon : row.unselectIcon);
        icon.SetNativeSize();
    }
}
