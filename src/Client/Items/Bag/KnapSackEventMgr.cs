using Vexal.UI;

/// <summary>Events with which the windows of the bag show and hide each other.</summary>
public class KnapSackEventMgr : Singleton<KnapSackEventMgr>
{
    public event Action<TreeObject>? AddEquipWinTempObjEvent, AddWingsWinTempObjEvent, AddGuardWinTempObjEvent;
    public event Action? HideGuardWinEvent, HideEquipWinEvent, HideWingsWinEvent, HideItemWinEvent, OpenBagWinEvent, CloseBagWinEvent;

    [PublicApi] public void SetEquipWinTempObj(TreeObject go) => Signals.RaiseEach(AddEquipWinTempObjEvent, go);
    [PublicApi] public void SetWingsWinTempObj(TreeObject go) => Signals.RaiseEach(AddWingsWinTempObjEvent, go);
    [PublicApi] public void SetGuardWinTempObj(TreeObject go) => Signals.RaiseEach(AddGuardWinTempObjEvent, go);
    public void HideGuardWin() => Signals.RaiseEach(HideGuardWinEvent);
    [PublicApi] public void HideEquipWin() => Signals.RaiseEach(HideEquipWinEvent);
    [PublicApi] public void HideWingsWin() => Signals.RaiseEach(HideWingsWinEvent);
    public void HideItemWin() => Signals.RaiseEach(HideItemWinEvent);
    [PublicApi] public void OpenBagWin() => Signals.RaiseEach(OpenBagWinEvent);
    [PublicApi] public void CloseBagWin() => Signals.RaiseEach(CloseBagWinEvent);

    /// <summary>Closes all item tips.</summary>
    [PublicApi] public void HideItemPopWin()
    {
        if (WindowCenter.Instance.IsOpen("ItemTipWin")) HideItemWin();
        else if (WindowCenter.Instance.IsOpen("SpiritWeaponTipWin")) HideGuardWin();
    }
}
