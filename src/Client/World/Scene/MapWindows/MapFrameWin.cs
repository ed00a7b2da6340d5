namespace Vexal.UI;

/// <summary>Frame of the maps, with a tab for the current area and one for the world.</summary>
public partial class MapFrameWin : Window
{
    PressButton m_CloseButton, m_LeftBtn, m_RightBtn;
    FunctionButtonGroup m_FunctionGroup;
    FunctionButton m_LocalMap, m_WorldMap;

    static bool HasPicture => MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { BigMap: not (null or "") };

    protected override void AddListeners()
    {
        m_CloseButton.AddListener(CloseClick);
        m_LocalMap.AddListener(SelectLocalMap);
        m_WorldMap.AddListener(SelectWorldMap);
        m_LeftBtn.AddListener(() => m_FunctionGroup.TriggerLast());
        m_RightBtn.AddListener(() => m_FunctionGroup.TriggerNext());
    }

    protected override void OnActived() => m_FunctionGroup.TriggerByOrder(HasPicture ? functionOrder : m_WorldMap.order);

    void SelectLocalMap()
    {
        if (!HasPicture) { SysNotifyMgr.Instance.ShowTip("MapInfo1"); return; }
        WindowCenter.Instance.Close<WorldMapWin>();
        WindowCenter.Instance.Open<LocalMapWin>();
        functionOrder = m_LocalMap.order;
    }

    void SelectWorldMap()
    {
        WindowCenter.Instance.Close<LocalMapWin>();
        WindowCenter.Instance.Open<WorldMapWin>();
        functionOrder = m_WorldMap.order;
    }

    public override void CloseClick()
    {
        base.CloseClick();
        WorldMapSkip.Instance.StopCMD();
    }

    protected override void OnPreClose()
    {
        WindowCenter.Instance.Close<WorldMapWin>();
        WindowCenter.Instance.Close<LocalMapWin>();
        MapModel.Instance.wannaLookLocalMap = 0;
    }

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();
}
