namespace Vexal.UI;

/// <summary>How to grow stronger: by which ways, and what all the things in the bag are good for.</summary>
public class RoleStrongerFrameWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }
}
