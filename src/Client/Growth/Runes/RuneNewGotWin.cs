namespace Vexal.UI;

/// <summary>Shows a kind of rune that the tower has unlocked, with a button that leads back to the tower.</summary>
public class RuneNewGotWin : Window
{
    const float AutoCloseSeconds = 20;
    const int RuneTowerTab = 1;

    Label m_Category, m_Effect;
    ImageEx m_Icon;
    PressButton m_Close;
    double openTime;

    static RuneTowerModel Tower => RuneTowerModel.Instance;

    protected override void AddListeners() => m_Close.SetListener(Ensure);

    protected override void OnPreOpen()
    {
        openTime = Clocks.ExactReal;
        if (ItemConfig.Get(RuneTowerFloorConfig.Get(Tower.wannaShowPassFloor)?.UnLockRune ?? 0) is not { } rune) return;
        m_Icon.SetSprite(rune.IconKey);
        m_Category.Text = Language.Get("RuneTower15", RuneText.GetCategory(rune));
        m_Effect.Text = Language.Get($"RuneTypeDesc_{rune.Effect1}");
    }

    protected override void LateUpdate()
    {
        if (IsShown && Clocks.ExactReal - Math.Max(openTime, Input.ActiveTime) > AutoCloseSeconds) CloseClick();
    }

    void Ensure()
    {
        CloseClick();
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open<TowerWin>(functionOrder: RuneTowerTab);
    }

    /// <summary>Marks the floor as shown, so that the window doesn't open for it again.</summary>
    protected override void OnPreClose() => Tower.showedPassFloor = Tower.wannaShowPassFloor;
}
