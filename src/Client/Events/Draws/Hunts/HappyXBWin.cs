namespace Vexal.UI;

/// <summary>The frame of the hunts: two boards, the shop for their marks, and the store of what was found.</summary>
public class HappyXBWin : OneLevelWin
{
    static HappyXBModel Model => HappyXBModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        foreach (var tab in WindowConfig.GetWindowFunctionInfos(Name) ?? [])
            SetFunctionListener(tab.order, () =>
            {
                Model.title = (HappXBTitle)(tab.order + 1);
                Model.Look(Model.title);
                ShowPage(tab.order, tab.window);
            });
    }
}
