namespace Vexal.UI;

/// <summary>Calls the boss for diamonds, in this wave only or in all remaining waves.</summary>
public class GatherSoulGenerateBossWin : Window
{
    const byte CallBossAction = 2;
    const int Once = 0, EveryWave = 1, StopCalling = 2;

    Label m_Label, m_Sum, m_ConfirmText;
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

    /// <summary>Number of waves for which the player would call the boss now.</summary>
    int WavesToCall => (IsBossCalled ? 0 : 1)
        + (m_AutoGenerate.IsOn && !(IsBossCalled && Model.mission.isAuto == 1) ? LaterWaves : 0);

    int WavesToPay => Model.mission.isPaid == 1 ? 0 : WavesToCall;
    static int LaterWaves => Model.dungeonWeelCount - Model.mission.wheel;

    void Draw()
    {
        m_Label.Text = IsBossCalled ? Language.Get("GatherSoulAreadyGenerateBoss")
            : Model.mission.isPaid == 1 ? Language.Get("GatherSoulBossPaid") : Language.Get("GatherSoulGenerateBoss", Model.generateBossCost);
        m_ConfirmText.Text = Language.Get(WavesToCall > 0 ? "Souls_Summon" : "PopConfirmWin_OK");
        m_Sum.SetActive(m_AutoGenerate.IsOn ? WavesToPay > 0 : Model.mission.isPaid != 1 && LaterWaves > 0);
        m_Sum.Text = m_AutoGenerate.IsOn ? Language.Get("GatherSoulBossSum", WavesToPay, WavesToPay * Model.generateBossCost)
            : Language.Get("GatherSoulBossLater", LaterWaves, LaterWaves * Model.generateBossCost);
    }

    void Confirm()
    {
        var (price, isEveryWave, isAuto) = ((long)WavesToPay * Model.generateBossCost, m_AutoGenerate.IsOn, Model.mission.isAuto == 1);
        // The wave may have ended while the player was reading.
        bool isFighting = Model.mission.step >= 2, calls = isFighting && WavesToCall > 0;
        CloseClick();
        if (isAuto && !calls) { if (!isEveryWave) GatherSoulDungeonBehaviour.SendAction(CallBossAction, StopCalling); }
        else if (!isFighting) SysNotifyMgr.Instance.ShowTip("PleaseGenerateMonsterFirst");
        else if (calls && Diamonds.CanPay(price)) GatherSoulDungeonBehaviour.SendAction(CallBossAction, isEveryWave ? EveryWave : Once);
    }
}
