namespace Vexal.UI;

/// <summary>Calls the boss of a wave for diamonds, once or each time.</summary>
public class GatherSoulGenerateBossWin : Window
{
    const byte CallsBoss = 2;
    const int Once = 0, Always = 1, NoMore = 2;

    Label m_Label;
    TickBox m_AutoGenerate;
    PressButton m_Confirm, m_Cancel, m_Close;

    static GatherSoulDungeonModel Model => GatherSoulDungeonBehaviour.Model;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Cancel.AddListener(CloseClick);
        m_Confirm.AddListener(Confirm);
    }

    protected override void OnPreOpen()
    {
        Model.missionHelpUpdate += Draw;
        m_AutoGenerate.On = Model.mission.isAuto == 1;
        Draw();
    }

    protected override void OnPreClose() => Model.missionHelpUpdate -= Draw;

    void Draw() => m_Label.Text = Model.mission.hasRefreshBoss == 1 ? Language.Get("GatherSoulAreadyGenerateBoss")
        : Language.Get("GatherSoulGenerateBoss", Model.generateBossCost);

    void Confirm()
    {
        var mission = Model.mission;
        bool always = m_AutoGenerate.On;
        int wavesAfter = Model.dungeonWeelCount - mission.wheel;
        if (mission.hasRefreshBoss != 1) Pay(always ? wavesAfter + 1 : 1, always);
        else if (mission.isAuto != 1 && always) Pay(wavesAfter, always);
        else
        {
            if (mission.isAuto == 1 && !always) GatherSoulDungeonBehaviour.Act(CallsBoss, NoMore);
            CloseClick();
        }
    }

    void Pay(int waves, bool always)
    {
        CloseClick();
        if (waves != 0 && Diamonds.Cover((long)waves * Model.generateBossCost)) GatherSoulDungeonBehaviour.Act(CallsBoss, always ? Always : Once);
    }
}
