using Vexal.UI;

/// <summary>Events with which the windows of the bag show and hide each other.</summary>
public class KnapSackEventMgr : Singleton<KnapSackEventMgr>
{
    public event Action<TreeObject>? AddEquipWinTempObjEvent, AddWingsWinTempObjEvent, AddGuardWinTempObjEvent;
    public event Action? HideGuardWinEvent, HideEquipWinEvent, HideWingsWinEvent, HideItemWinEvent, OpenBagWinEvent, CloseBagWinEvent;

    [Spare] public void SetEquipWinTempObj(TreeObject go) => Signals.RaiseEach(AddEquipWinTempObjEvent, go);
    [Spare] public void SetWingsWinTempObj(TreeObject go) => Signals.RaiseEach(AddWingsWinTempObjEvent, go);
    [Spare] public void SetGuardWinTempObj(TreeObject go) => Signals.RaiseEach(AddGuardWinTempObjEvent, go);
    public void HideGuardWin() => Signals.RaiseEach(HideGuardWinEvent);
    [Spare] public void HideEquipWin() => Signals.RaiseEach(HideEquipWinEvent);
    [Spare] public void HideWingsWin() => Signals.RaiseEach(HideWingsWinEvent);
    public void HideItemWin() => Signals.RaiseEach(HideItemWinEvent);
    [Spare] public void OpenBagWin() => Signals.RaiseEach(OpenBagWinEvent);
    [Spare] public void CloseBagWin() => Signals.RaiseEach(CloseBagWinEvent);

    /// <summary>Closes all item tips.</summary>
    [Spare] public void HideItemPopWin()
    {
        if (WindowCenter.Instance.IsOpen("ItemTipWin")) HideItemWin();
        else if (WindowCenter.Instance.IsOpen("SpiritWeaponTipWin")) HideGuardWin();
    }
}
