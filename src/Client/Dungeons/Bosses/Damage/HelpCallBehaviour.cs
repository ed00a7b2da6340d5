namespace Vexal.UI;

/// <summary>Calls other players for help against the boss. The button is disabled for some seconds after each call.</summary>
public class HelpCallBehaviour : Component
{
    const int CallPauseSeconds = 10;

    PressButton? SendAssist;
    Label? SendAssistText;
    double startCoolTime;
    int CoolTimeSecond;
    Func<uint> getBossInstanceId = static () => 0;

    /// <param name="getBossInstanceId">Returns the boss's instance id. It is called when the button is pressed.</param>
    public void Begin(Func<uint> getBossInstanceId)
    {
        (this.getBossInstanceId, CoolTimeSecond) = (getBossInstanceId, 0);
        SendAssistText.Write(Language.Get("QuestAssist"));
        ShowButton();
    }

    protected override void OnEnabled() => PlayerDatas.Instance.playerDataRefreshEvent += OnCloseAssist;
    protected override void OnDisabled() => PlayerDatas.Instance.playerDataRefreshEvent -= OnCloseAssist;

    void OnCloseAssist(PlayerDataType type) { if (type == PlayerDataType.ExAttr1) ShowButton(); }

    /// <summary>
    /// A hero who is helping another player can't call for help himself. Without a guild the button is grey, and a press says that he needs one.
    /// </summary>
    public void ShowButton()
    {
        SendAssist.SetActive(!CrossServerUtility.IsCrossServer());
        bool canCall = PlayerDatas.Instance.baseData.ExAttr1 == 0;
        SendAssist.SetColorful(SendAssistText, canCall && PlayerDatas.Instance.baseData.FamilyId != 0);
        if (canCall) SendAssist.SetListener(SendAssistPack); else SendAssist.RemoveAllListeners();
    }

    void SendAssistPack()
    {
        if (PlayerDatas.Instance.baseData.FamilyId == 0) { SysNotifyMgr.Instance.ShowTip("DailyQuestwinUnionLimit"); return; }
        if (CoolTimeSecond > 0 || !DungeonAssistModel.Instance.SendRequestAssistBoss(getBossInstanceId())) return;
        (startCoolTime, CoolTimeSecond) = (Clocks.ExactReal, CallPauseSeconds);
    }

    protected override void OnLateStep()
    {
        if (CoolTimeSecond <= 0) return;
        int left = (int)(CoolTimeSecond - (Clocks.ExactReal - startCoolTime));
        if (left < 1) CoolTimeSecond = 0;
        SendAssistText.Write(CoolTimeSecond == 0 ? Language.Get("QuestAssist") : Language.Get("SablecrestCD", left));
    }
}
