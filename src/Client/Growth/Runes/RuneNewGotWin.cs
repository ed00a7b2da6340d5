namespace Vexal.UI;

/// <summary>Shows a kind of rune that the tower has unlocked, and leads back to the tower: at a press, or after some seconds with Auto on.</summary>
public class RuneNewGotWin : Window
{
    const float AutoCloseSeconds = 10;
    const int RuneTowerTab = 1;

    Label m_Category, m_Effect, m_Countdown;
    ImageEx m_Icon;
    PressButton m_Close;
    float secondsLeft;

    static RuneTowerModel Tower => RuneTowerModel.Instance;

    protected override void AddListeners() => m_Close.SetListener(Ensure);

    protected override void OnPreOpen()
    {
        secondsLeft = AutoCloseSeconds;
        if (ItemConfig.Get(RuneTowerFloorConfig.Get(Tower.wannaShowPassFloor)?.UnLockRune ?? 0) is not { } rune) return;
        m_Icon.SetSprite(rune.IconKey);
        m_Category.Text = Language.Get("RuneTower15", RuneText.GetCategory(rune));
        m_Effect.Text = Language.Get($"RuneTypeDesc_{rune.Effect1}");
    }

    protected override void LateUpdate()
    {
        m_Countdown.SetActive(HeroControl.Instance.IsAutoOn);
        if (!IsShown || !HeroControl.Instance.IsAutoOn) return;
        secondsLeft -= Clocks.Step;
        m_Countdown.Text = Language.Get("RuneTower9", (int)MathF.Ceiling(Math.Max(0, secondsLeft)));
        if (secondsLeft <= 0) Ensure();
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
