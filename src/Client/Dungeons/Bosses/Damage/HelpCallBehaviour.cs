namespace Vexal.UI;

/// <summary>Calls other players for help against the boss. The button is disabled for some seconds after each call.</summary>
public class HelpCallBehaviour : Component
{
    const int Pause = 10;

    PressButton? SendAssist;
    Label? SendAssistText;
    DateTime startCoolTime = Clocks.Device;
    int CoolTimeSecond;
    Func<uint> beast = static () => 0;

    /// <param name="beast">Returns the boss's instance id. It is called when the button is pressed.</param>
    public void Begin(Func<uint> beast)
    {
        (this.beast, CoolTimeSecond) = (beast, 0);
        SendAssistText.Write(Language.Get("QuestAssist"));
        ShowButton();
    }

    protected override void OnEnabled() => PlayerDatas.Instance.playerDataRefreshEvent += OnCloseAssist;
    protected override void OnDisabled() => PlayerDatas.Instance.playerDataRefreshEvent -= OnCloseAssist;

    void OnCloseAssist(PlayerDataType type) { if (type == PlayerDataType.ExAttr1) ShowButton(); }

    /// <summary>A hero who is helping another player can't call for help himself.</summary>
    public void ShowButton()
    {
        SendAssist.SetActive(!CrossServerUtility.IsCrossServer());
        bool free = PlayerDatas.Instance.baseData.ExAttr1 == 0;
        SendAssist.SetColorful(SendAssistText, free);
        if (free) SendAssist.SetListener(SendAssistPack); else SendAssist.RemoveAllListeners();
    }

    void SendAssistPack()
    {
        if (PlayerDatas.Instance.baseData.FamilyId == 0) { SysNotifyMgr.Instance.ShowTip("DailyQuestwinUnionLimit"); return; }
        if (CoolTimeSecond > 0) return;
        DungeonAssistModel.Instance.SendRequestAssistBoss(beast());
        (startCoolTime, CoolTimeSecond) = (Clocks.Device, Pause);
    }

    protected override void OnLateStep()
    {
        if (CoolTimeSecond <= 0) return;
        int left = (int)(CoolTimeSecond - (float)(Clocks.Device - startCoolTime).TotalSeconds);
        // If the device clock is set back, the button must not stay disabled.
        if (left is < 1 or > Pause) CoolTimeSecond = 0;
        SendAssistText.Write(CoolTimeSecond == 0 ? Language.Get("QuestAssist") : Language.Get("SablecrestCD", left));
    }
}
