namespace Vexal.UI;

/// <summary>Shows a kind of rune that the tower has unlocked, and returns to the tower when closed.</summary>
public class RuneNewGotWin : Window
{
    const float AutoCloseSeconds = 10;
    const int RuneTowerTab = 1;

    Label m_Category, m_Effect, m_Countdown;
    ImageEx m_Icon;
    PressButton m_Close;
    float timer, autoCloseTime;

    static RuneTowerModel Tower => RuneTowerModel.Instance;

    protected override void AddListeners() => m_Close.SetListener(Ensure);

    protected override void OnPreOpen()
    {
        timer = 0;
        autoCloseTime = Clocks.Real + AutoCloseSeconds;
        m_Countdown.Text = Language.Get("RuneTower9", AutoCloseSeconds);
        if (ItemConfig.Get(RuneTowerFloorConfig.Get(Tower.wannaShowPassFloor)?.UnLockRune ?? 0) is not { } rune) return;
        m_Icon.SetSprite(rune.IconKey);
        m_Category.Text = Language.Get("RuneTower15", RuneText.GetCategory(rune));
        m_Effect.Text = Language.Get($"RuneTypeDesc_{rune.Effect1}");
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if ((timer += Clocks.Step) > 1)
        {
            timer = 0;
            m_Countdown.Text = Language.Get("RuneTower9", MathF.Round(Math.Max(0, autoCloseTime - Clocks.Real)));
        }
        if (Clocks.Real > autoCloseTime) Ensure();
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
