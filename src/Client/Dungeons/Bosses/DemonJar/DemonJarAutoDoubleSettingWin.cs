namespace Vexal.UI;

/// <summary>Settings of the demon jar: start fights automatically, and pay two entries for double rewards. Both need a VIP privilege.</summary>
public class DemonJarAutoDoubleSettingWin : Window
{
    OnOffToggle m_AutoChallenge, m_DoubleChallenge;
    PressButton m_ViewLog;
    DemonJarBossRebornCoolDown m_Next;

    static DemonJarModel Model => DemonJarModel.Instance;
    static VipModel Vip => VipModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    protected override void AddListeners()
    {
        m_AutoChallenge.OrNullIfDestroyed()?.AddListener(SwitchAuto);
        m_DoubleChallenge.OrNullIfDestroyed()?.AddListener(SwitchDouble);
        m_ViewLog.AddListener(static () => WindowCenter.Instance.Open<DemonJarAutoChallengeLogWin>());
        ListenWhileOpen(Model, nameof(DemonJarModel.autoChallengeChangeEvent), ShowSettings);
        ListenWhileOpen(Model, nameof(DemonJarModel.doubleAwardChangeEvent), ShowSettings);
        ListenWhileOpen(Bosses, nameof(FindPreciousModel.bossInfoUpdateEvent), ShowNextRespawn);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnEntriesChanged);
    }

    protected override void OnPreOpen()
    {
        ShowSettings();
        m_Next.SetActive(false);
        ShowNextRespawn(Model.GetRecommendBoss());
    }

    void ShowNextRespawn(int boss) => m_Next.OrNullIfDestroyed()?.UpdateBossRebornCoolDown(boss);
    void OnEntriesChanged(int dataMapId) => m_Next.OrNullIfDestroyed()?.OnDungeonRecodChange(dataMapId);

    void ShowSettings()
    {
        if (m_AutoChallenge.OrNullIfDestroyed() is { } auto) auto.isOn = Model.autoChallenge;
        if (m_DoubleChallenge.OrNullIfDestroyed() is { } twice) twice.isOn = Model.isDoubleAward;
    }

    static bool Has(VipPrivilegeType privilege) => Vip.GetVipPrivilegeCnt(privilege) > 0;
    static void ShowVipTip(string notice, VipPrivilegeType privilege) => SysNotifyMgr.Instance.ShowTip(notice, Vip.GetPrivilegeVipLv(privilege, 0));

    static void SwitchAuto()
    {
        if (Has(VipPrivilegeType.DemonJarAuto)) Model.autoChallenge = !Model.autoChallenge;
        else ShowVipTip("DemonJarAutoVip", VipPrivilegeType.DemonJarAuto);
    }

    static void SwitchDouble()
    {
        if (Has(VipPrivilegeType.DemonJarDouble) || Model.oldDouble) Model.RequestSetDoubleAward(!Model.isDoubleAward);
        else ShowVipTip("DemonJarDoubleVip", VipPrivilegeType.DemonJarDouble);
    }
}
