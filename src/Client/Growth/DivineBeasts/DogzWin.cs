namespace Vexal.UI;

/// <summary>Window with a tab for the divine beasts and one for enhancing their equipment.</summary>
public class DogzWin : OneLevelWin
{
    internal const int BeastTab = 0, EnhanceTab = 1;

    static DogzModel Model => DogzModel.Instance;
    static GodBeastModel Enhancement => GodBeastModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
        ListenWhileOpen(Model, nameof(DogzModel.OpenFuncEvent), (Action<int, int>)OpenTab);
    }

    /// <summary>If a jump opened the window and a beast is selected already, the selection stays.</summary>
    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        if (!WindowJumpMgr.Instance.IsJumpState || Model.presentSelectDogz == 0) Model.SetDefaultSelectDogz();
    }

    /// <summary>Opens the tab that has a red point. The beast tab comes first.</summary>
    protected override void OnActived()
    {
        if (!WindowJumpMgr.Instance.IsJumpState && functionOrder == BeastTab && !Model.HasRedPoint
            && Enhancement.redPointStre1.state != RedPointState.None) functionOrder = EnhanceTab;
        base.OnActived();
    }

    void OpenTab(int order, int gridIndex)
    {
        Enhancement.ItemPlace = gridIndex;
        WindowCenter.Instance.Close(nameof(DogzPackWin));
        m_Group.IfAlive()?.TriggerByOrder(order);
    }
}
