namespace Vexal.UI;

/// <summary>The hero has died in the elder god area. He is revived after some seconds, or earlier with the button.</summary>
public class ElderGodAreaRebornWin : Window
{
    const byte AtSafePlace = 0;
    const float DefaultDelay = 10;

    Label m_ReBornTimer;
    PressButton m_Reborn;
    float rebornTime, secondTimer;
    bool sendReborn;

    protected override void AddListeners() => m_Reborn.AddListener(Reborn);

    protected override void OnPreOpen()
    {
        (secondTimer, sendReborn) = (0, false);
        if (!GeneralDefine.dungeonRebornClientTimes.TryGetValue(MapIds.ElderGods, out int delay))
            DebugEx.LogErrorFormat("{0}.OnPreOpen: DuplicatesRebornTime has no time for {1}", nameof(ElderGodAreaRebornWin), MapIds.ElderGods);
        rebornTime = Clocks.Game + (GeneralDefine.dungeonRebornClientTimes.ContainsKey(MapIds.ElderGods) ? delay : DefaultDelay);
        if (rebornTime <= Clocks.Game) Reborn();
    }

    protected override void OnPreClose() { if (!sendReborn) Reborn(); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Clocks.Game >= rebornTime) { if (!sendReborn) Reborn(); return; }
        if ((secondTimer -= Clocks.Step) >= 0) return;
        secondTimer = 1;
        m_ReBornTimer.Write(Language.Get("ElderGod_AutoRevival", MathF.Round(rebornTime - Clocks.Game)));
    }

    void Reborn()
    {
        sendReborn = true;
        PlayerDeadModel.Instance.SendRebornQuest(AtSafePlace);
    }
}
