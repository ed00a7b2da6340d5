namespace Vexal.UI;

/// <summary>Settings of the demon jar: start fights automatically, and pay two entries for double rewards. Both need a VIP privilege.</summary>
public class DemonJarAutoDoubleSettingWin : Window
{
    OnOffToggle m_AutoChallenge, m_DoubleChallenge;
    PressButton m_ViewLog;
    Label m_AutoNote, m_DoubleNote;
    DemonJarBossRebornCoolDown m_Next;

    static DemonJarModel Model => DemonJarModel.Instance;
    static VipModel Vip => VipModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    protected override void AddListeners()
    {
        m_AutoChallenge.IfAlive()?.AddListener(SwitchAuto);
        m_DoubleChallenge.IfAlive()?.AddListener(SwitchDouble);
        m_ViewLog.AddListener(static () => WindowCenter.Instance.Open<DemonJarAutoChallengeLogWin>());
        ListenWhileOpen(Model, nameof(DemonJarModel.autoChallengeChangeEvent), ShowSettings);
        ListenWhileOpen(Model, nameof(DemonJarModel.doubleAwardChangeEvent), ShowSettings);
        ListenWhileOpen(Bosses, nameof(FindPreciousModel.bossInfoUpdateEvent), ShowNextRespawn);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnEntriesChanged);
    }

    protected override void OnPreOpen()
    {
        m_AutoNote.Write(Language.Get("Jar_AutoNote", Vip.GetPrivilegeVipLv(VipPrivilegeType.DemonJarAuto, 0)));
        m_DoubleNote.Write(Language.Get("Jar_DoubleNote", Vip.GetPrivilegeVipLv(VipPrivilegeType.DemonJarDouble, 0)));
        ShowSettings();
        m_Next.SetActive(false);
        ShowNextRespawn(Model.GetRecommendBoss());
    }

    void ShowNextRespawn(int boss) => m_Next.IfAlive()?.UpdateBossRebornCoolDown(boss);
    void OnEntriesChanged(int dataMapId) => m_Next.IfAlive()?.OnDungeonRecodChange(dataMapId);

    void ShowSettings()
    {
        if (m_AutoChallenge.IfAlive() is { } autoToggle) autoToggle.isOn = Model.autoChallenge;
        if (m_DoubleChallenge.IfAlive() is { } doubleToggle) doubleToggle.isOn = Model.isDoubleAward;
    }

    static bool HasPrivilege(VipPrivilegeType privilege) => Vip.GetVipPrivilegeCnt(privilege) > 0;
    static void ShowVipTip(string tipKey, VipPrivilegeType privilege) => SysNotifyMgr.Instance.ShowTip(tipKey, Vip.GetPrivilegeVipLv(privilege, 0));

    static void SwitchAuto()
    {
        if (HasPrivilege(VipPrivilegeType.DemonJarAuto)) Model.autoChallenge = !Model.autoChallenge;
        else ShowVipTip("DemonJarAutoVip", VipPrivilegeType.DemonJarAuto);
    }

    static void SwitchDouble()
    {
        if (HasPrivilege(VipPrivilegeType.DemonJarDouble) || Model.oldDouble) Model.RequestSetDoubleAward(!Model.isDoubleAward);
        else ShowVipTip("DemonJarDoubleVip", VipPrivilegeType.DemonJarDouble);
    }
}
