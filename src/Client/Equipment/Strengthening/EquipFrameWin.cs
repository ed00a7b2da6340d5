namespace Vexal.UI;

/// <summary>Window with the tabs for equipment upgrades: strengthening, stars, training and gems.</summary>
public class EquipFrameWin : OneLevelWin
{
    const int StrengthTab = 0, StarTab = 1, TrainTab = 2, GemTab = 3;
    const int StrengthRedpointId = 10601, StarRedpointId = 1720000, TrainRedpointId = 910000, GemRedpointId = 10602;

    protected override void BindController()
    {
        base.BindController();
        UIUtility.GetComponent<Picture>(At, "Pivot/Container_Decorate/Img_LeftTop").SetActive(false);
        HideArrows();
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        SetFunctionListener(StrengthTab, OpenStrengthenWin);
        SetFunctionListener(StarTab, OpenStarWin);
        SetFunctionListener(TrainTab, OpenTrainWin);
        SetFunctionListener(GemTab, OpenInlayWin);
    }

    protected override void OnActived()
    {
        base.OnActived();
        HideArrows();
    }

    void HideArrows()
    {
        m_Left.SetActive(false);
        m_Right.SetActive(false);
    }

    public void OpenStrengthenWin() => ShowPage(StrengthTab, "EquipStrengthWin");
    public void OpenStarWin() => ShowPage(StarTab, "EquipStarWin");
    public void OpenTrainWin() => ShowPage(TrainTab, "EquipTrainWin");
    public void OpenInlayWin() => ShowPage(GemTab, "EquipGemWin");

    /// <summary>The first tab with a red dot.</summary>
    public static int GetRedpointFunction()
    {
        foreach (var (tab, point) in ((int, int)[])[(StrengthTab, StrengthRedpointId), (GemTab, GemRedpointId), (TrainTab, TrainRedpointId),
            (StarTab, StarRedpointId)])
            if (RedpointCenter.Instance.GetRedpointState(point) == RedPointState.Simple) return tab;
        return StrengthTab;
    }
}

/// <summary>Main screen button that opens the first tab with a red dot.</summary>
public class StrengthenButton : MainScreenButton { protected override int Order => EquipFrameWin.GetRedpointFunction(); }
