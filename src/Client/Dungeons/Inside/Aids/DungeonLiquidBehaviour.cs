namespace Vexal.UI;

/// <summary>Button for the experience potions. It shakes as long as the hero has no potion active.</summary>
public class DungeonLiquidBehaviour : WagglingButton
{
    PressButton m_LiquidBtn;

    protected override void OnCreated() => m_LiquidBtn.AddListener(static () => WindowCenter.Instance.Open("DungeonUseLiquidWin"));

    protected override void OnEnabled()
    {
        ResetTween();
        BuffModel.Even_ObjAddBuf += OnBuff;
        BuffModel.Even_ObjDelBuff += OnBuff;
        OnBuff();
    }

    protected override void OnDisabled()
    {
        BuffModel.Even_ObjAddBuf -= OnBuff;
        BuffModel.Even_ObjDelBuff -= OnBuff;
    }

    void OnBuff() => IsWaggling = DungeonLiquidModel.Instance.ActiveBuff == 0;
}
