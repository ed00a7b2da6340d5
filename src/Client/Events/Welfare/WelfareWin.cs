using Vexal.UI;

/// <summary>The frame around them.</summary>
public class WelfareWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    protected override void OnActived()
    {
        m_Group.Live()?.Show(WelfareCenter.Days, WelfareCenter.HasFirstDays);
        if (functionOrder is not (WelfareCenter.Wishes or WelfareCenter.Days or WelfareCenter.Levels)) functionOrder = WelfareCenter.Page;
        base.OnActived();
    }
}
