namespace Vexal.UI;

/// <summary>The frame of all who go with the hero: mounts, pets, and those who have woken.</summary>
public class PetWin : OneLevelWin
{
    const int MountTab = 0, PetTab = 1, WakingTab = 2;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        DisplayButtons();
        if (PetModel.Awaking is { } waking) waking.onFuncStateUpdate += DisplayButtons;
    }

    protected override void OnPreClose()
    {
        if (PetModel.Awaking is { } waking) waking.onFuncStateUpdate -= DisplayButtons;
        base.OnPreClose();
    }

    /// <summary>Waking has a tab only when a script has something to show there.</summary>
    void DisplayButtons() => m_Group.Live()?.Show(WakingTab, PetModel.Awaking?.IsOpen() == true);

    /// <summary>Whichever side needs the player more comes first, unless he was led here.</summary>
    protected override void OnActived()
    {
        if (!WindowJumpMgr.Instance.IsJumpState && functionOrder is MountTab or PetTab
            && PetModel.Instance.IsPetPanelRedPointState() > MountModel.Instance.IsHorsePanelState()) functionOrder = PetTab;
        base.OnActived();
        m_Left.SetActive(false);
        m_Right.SetActive(false);
    }
}
