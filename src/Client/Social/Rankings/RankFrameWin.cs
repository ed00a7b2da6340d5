namespace Vexal.UI;

/// <summary>The frame around the rankings.</summary>
public class RankFrameWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }
}
