namespace Vexal.UI;

/// <summary>
/// Shown when the hero dies on an open map. The victim of a player chooses how to revive. The victim of a boss revives after a while.
/// </summary>
public class RebornWin : RevivalWin
{
    const int ForgeFunction = FuncIds.Strengthening, PetFunction = FuncIds.Pets, MountFunction = FuncIds.Mounts;

    PressButton m_Bag, m_Role, m_Mount, m_Strengthen, m_Pet;
    PressButton m_SafeReborn, m_InplaceReborn;
    /// <summary>Parent of all buttons.</summary>
    TreeObject m_Choices;
    Label m_CountDown;
    RichText m_Message;

    protected override void AddListeners()
    {
        OpenOnClick(m_Bag, JumpUIType.RebornOpenBag);
        OpenOnClick(m_Role, JumpUIType.RoleFunc1);
        OpenOnClick(m_Mount, JumpUIType.RebornOpenHourse);
        OpenOnClick(m_Strengthen, JumpUIType.RebornOpenStrength);
        OpenOnClick(m_Pet, JumpUIType.RebornOpenPet);
        m_SafeReborn.AddListener(SafeReborn);
        m_InplaceReborn.AddListener(Model.InpacleReborn);

        static void OpenOnClick(PressButton? button, JumpUIType place) => button.AddListener(() => WindowJumpMgr.Instance.WindowJumpTo(place));
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        bool revivesAutomatically = !Model.isKillByPlayer && Model.localBossState;
        ShowAdvice(m_Mount, MountFunction);
        ShowAdvice(m_Strengthen, ForgeFunction);
        ShowAdvice(m_Pet, PetFunction);
        ShowPrice();
        m_Choices.Active = !revivesAutomatically;
        m_CountDown.SetActive(revivesAutomatically);
        if (revivesAutomatically) WaitForRevival();
        else m_Message.Text = Language.Get("PlayerReborn103");
    }

    /// <summary>Hides the advice if its function is not open yet.</summary>
    static void ShowAdvice(PressButton advice, int function) => advice.Owner.Active = FuncOpen.Instance.IsFuncOpen(function);

    void WaitForRevival()
    {
        m_Message.Text = Model.CheckIsRealmSuppress(out var realm) ? Language.Get("PlayerReborn106", realm) : Language.Get("PlayerReborn104");
        float seconds = Model.deadCD != 0 ? Model.deadCD : Model.autoRebornTime;
        m_CountDown.Text = RoundSeconds(seconds).ToString();
        Countdowns.Begin(TimeDownMgr.CoolTimeType.BossAutoReborn, seconds, OnCountdown);
    }

    void OnCountdown(float seconds)
    {
        m_CountDown.Text = RoundSeconds(seconds).ToString();
        if (seconds <= 0 && Model.playerIsDie) RequestRevival();
    }

    void SafeReborn()
    {
        bool hasPenalty = Model.isKillByPlayer && Model.deadCD != 0;
        LogBook.Info(!Model.isKillByPlayer ? "不是玩家杀死" : hasPenalty ? "是玩家杀死处于死亡疲劳" : "是玩家杀死非死亡疲劳");
        if (hasPenalty) WindowCenter.Instance.Open<RebornTiredWin>();
        else Model.SendRebornQuest(PlayerDeadModel.ReviveAtSafePlace);
    }
}
