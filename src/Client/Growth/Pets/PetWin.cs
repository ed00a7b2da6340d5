namespace Vexal.UI;

/// <summary>Window with tabs for mounts, pets and awakening.</summary>
public class PetWin : OneLevelWin
{
    const int MountTab = 0, PetTab = 1, AwakeningTab = 2;

    /// <summary>True while the window opens for the mounts. The red points then don't choose the tab.</summary>
    static bool isOpeningMounts;

    internal static void OpenMounts()
    {
        isOpeningMounts = true;
        WindowCenter.Instance.Open<PetWin>();
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        DisplayButtons();
        if (PetModel.AwakeningScript is { } waking) waking.onFuncStateUpdate += DisplayButtons;
    }

    protected override void OnPreClose()
    {
        if (PetModel.AwakeningScript is { } waking) waking.onFuncStateUpdate -= DisplayButtons;
        base.OnPreClose();
    }

    /// <summary>The awakening tab is only shown if a script provides it.</summary>
    void DisplayButtons() => m_Group.IfAlive()?.Show(AwakeningTab, PetModel.AwakeningScript?.IsOpen() == true);

    /// <summary>Opens the tab with the more important red point, unless a jump or the player chose the tab.</summary>
    protected override void OnActived()
    {
        if (!isOpeningMounts && !WindowJumpMgr.Instance.IsJumpState && functionOrder is MountTab or PetTab
            && PetModel.Instance.IsPetPanelRedPointState() > MountModel.Instance.IsHorsePanelState()) functionOrder = PetTab;
        isOpeningMounts = false;
        base.OnActived();
        m_Left.SetActive(false);
        m_Right.SetActive(false);
    }
}
