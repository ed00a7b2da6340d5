namespace Vexal.UI;

/// <summary>Calls the boss for diamonds, in this wave only or in all remaining waves.</summary>
public class GatherSoulGenerateBossWin : Window
{
    const byte CallsBoss = 2;
    const int Once = 0, EveryWave = 1, StopCalling = 2;

    Label m_Label, m_Sum;
    TickBox m_AutoGenerate;
    PressButton m_Confirm, m_Cancel;

    static GatherSoulDungeonModel Model => GatherSoulDungeonBehaviour.Model;

    protected override void AddListeners()
    {
        m_Cancel.AddListener(CloseClick);
        m_Confirm.AddListener(Confirm);
        m_AutoGenerate.Changed.Add(_ => Draw());
    }

    protected override void OnPreOpen()
    {
        Model.missionHelpUpdate += Draw;
        m_AutoGenerate.IsOn = Model.mission.isAuto == 1;
        Draw();
    }

    protected override void OnPreClose() => Model.missionHelpUpdate -= Draw;

    static bool IsBossCalled => Model.mission.hasRefreshBoss == 1;

    /// <summary>Number of waves for which the player would pay now.</summary>
    int WavesToPay => (IsBossCalled ? 0 : 1)
        + (m_AutoGenerate.IsOn && !(IsBossCalled && Model.mission.isAuto == 1) ? Model.dungeonWeelCount - Model.mission.wheel : 0);

    void Draw()
    {
        m_Label.Text = IsBossCalled ? Language.Get("GatherSoulAreadyGenerateBoss") : Language.Get("GatherSoulGenerateBoss", Model.generateBossCost);
        m_Sum.SetActive(m_AutoGenerate.IsOn && WavesToPay > 0);
        m_Sum.Text = Language.Get("GatherSoulBossSum", WavesToPay, WavesToPay * Model.generateBossCost);
    }

    void Confirm()
    {
        var (waves, always) = (WavesToPay, m_AutoGenerate.IsOn);
        CloseClick();
        if (waves == 0 && Model.mission.isAuto == 1 && !always) GatherSoulDungeonBehaviour.SendAction(CallsBoss, StopCalling);
        else if (waves > 0 && Diamonds.CanPay((long)waves * Model.generateBossCost))
            GatherSoulDungeonBehaviour.SendAction(CallsBoss, always ? EveryWave : Once);
    }
}
