using Vexal.UI;

/// <summary>Through it the windows of the bag show and hide each other.</summary>
public class KnapSackEventMgr : Singleton<KnapSackEventMgr>
{
    public event Action<TreeObject>? AddEquipWinTempObjEvent, AddWingsWinTempObjEvent, AddGuardWinTempObjEvent;
    public event Action? HideGuardWinEvent, HideEquipWinEvent, HideWingsWinEvent, HideItemWinEvent, OpenBagWinEvent, CloseBagWinEvent;

    public void SetEquipWinTempObj(TreeObject go) => Signals.RaiseEach(AddEquipWinTempObjEvent, go);
    public void SetWingsWinTempObj(TreeObject go) => Signals.RaiseEach(AddWingsWinTempObjEvent, go);
    public void SetGuardWinTempObj(TreeObject go) => Signals.RaiseEach(AddGuardWinTempObjEvent, go);
    public void HideGuardWin() => Signals.RaiseEach(HideGuardWinEvent);
    public void HideEquipWin() => Signals.RaiseEach(HideEquipWinEvent);
    public void HideWingsWin() => Signals.RaiseEach(HideWingsWinEvent);
    public void HideItemWin() => Signals.RaiseEach(HideItemWinEvent);
    public void OpenBagWin() => Signals.RaiseEach(OpenBagWinEvent);
    public void CloseBagWin() => Signals.RaiseEach(CloseBagWinEvent);

    /// <summary>Whichever tip is open.</summary>
    public void HideItemPopWin()
    {
        if (WindowCenter.Instance.IsOpen("ItemTipWin")) HideItemWin();
        else if (WindowCenter.Instance.IsOpen("SpiritWeaponTipWin")) HideGuardWin();
    }
}
