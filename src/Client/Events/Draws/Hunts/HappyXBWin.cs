namespace Vexal.UI;

/// <summary>Window of the treasure hunts, with tabs for both hunts, the shop and the warehouse.</summary>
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
                Model.ClearRedPoint(Model.title);
                ShowPage(tab.order, tab.window);
            });
    }
}
