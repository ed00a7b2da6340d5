namespace Vexal.UI;

/// <summary>
/// The anger of the elder gods, and their comments on it ("BB" in names). When it is full, the window counts down until the hero is expelled.
/// </summary>
public class ElderGodAngerWin : Window
{
    const int Full = 100, WarningAnger = 75;

    SlideBar m_AngerSlider;
    Label m_AngerValue, m_ElderGodBBContent;
    UIRect m_ElderGodBBContainer;
    UIEffect m_AngerEffect, m_BossHeadEffect;
    int angerBuf;
    bool isExpel;
    float elderGodBBEndTime, timer;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void AddListeners() => ListenWhileOpen(Model, nameof(DungeonModel.updateMissionEvent), DisplayAnger);

    protected override void OnPreOpen()
    {
        (angerBuf, isExpel, elderGodBBEndTime) = (0, false, 0);
        DisplayAnger();
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_AngerEffect.IfAlive()?.Play();
        m_BossHeadEffect.IfAlive()?.Play();
    }

    void DisplayAnger()
    {
        int anger = Model.mission.score, total = Math.Max(1, GeneralDefine.elderGodAreaAngerTotal);
        if (m_AngerSlider.IfAlive() is { } bar) bar.Value = (float)anger / total;
        m_AngerValue.Write($"{anger} / {total}");
        if (anger >= Full)
        {
            (timer, isExpel) = (1, true);
            m_ElderGodBBContainer.SetActive(true);
            DisplayExpel();
        }
        else if (GetComment(anger, Model.mission.KillBOSS) is { } textKey)
        {
            m_ElderGodBBContent.Write(Language.Get(textKey));
            elderGodBBEndTime = Clocks.Game + GeneralDefine.elderGodTalkingTime;
        }
        angerBuf = anger;
    }

    string? GetComment(int anger, int killedBosses) => angerBuf == 0 ? "ElderGodBB1"
        : angerBuf < WarningAnger && anger >= WarningAnger ? "ElderGodBB4"
        : killedBosses == 0 ? null
        : killedBosses == GeneralDefine.elderGodBigBoss ? "ElderGodBB3" : "ElderGodBB2";

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!isExpel) { m_ElderGodBBContainer.SetActive(Clocks.Game < elderGodBBEndTime); return; }
        if ((timer += Clocks.Step) <= 1) return;
        timer--;
        DisplayExpel();
    }

    void DisplayExpel()
    {
        double left = (Model.GetCoolDownEndTime(DungeonCoolDownType.ElderGodAreaDeadTime) - TimeUtility.ServerNow).TotalSeconds;
        m_ElderGodBBContent.Write(Language.Get("ElderGodBB5", (int)Math.Clamp(left, 0, int.MaxValue)));
    }
}

/// <summary>Beside the health bar of the selected monster: how much killing it raises the anger of the elder gods.</summary>
public class ElderGodAngerBehaviour : Component
{
    Label m_Anger;

    public void Display(int npcId)
    {
        var model = ElderGodAreaModel.Instance;
        Owner.Active = model.IsElderGodAreaNPC(npcId);
        if (Owner.Active) m_Anger.Write(Language.Get("ElderGod_Adds", model.GetElderGodAreaNPCAnger(npcId)));
    }
}
