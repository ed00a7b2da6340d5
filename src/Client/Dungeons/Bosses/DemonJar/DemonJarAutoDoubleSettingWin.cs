namespace Vexal.UI;

/// <summary>Settings of the demon jar: start fights automatically, and pay two entries for double rewards. Both need a VIP privilege.</summary>
public class DemonJarAutoDoubleSettingWin : Window
{
    OnOffToggle m_AutoChallenge, m_DoubleChallenge;
    PressButton m_ViewLog;
    DemonJarBossRebornCoolDown m_Next;

    static DemonJarModel Model => DemonJarModel.Instance;
    static VipModel Honour => VipModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static FindPreciousModel Beasts => FindPreciousModel.Instance;

    protected override void AddListeners()
    {
        m_AutoChallenge.Live()?.AddListener(SwitchAuto);
        m_DoubleChallenge.Live()?.AddListener(SwitchDouble);
        m_ViewLog.AddListener(static () => WindowCenter.Instance.Open<DemonJarAutoChallengeLogWin>());
        WhileOpen(Model, nameof(DemonJarModel.autoChallengeChangeEvent), Draw);
        WhileOpen(Model, nameof(DemonJarModel.doubleAwardChangeEvent), Draw);
        WhileOpen(Beasts, nameof(FindPreciousModel.bossInfoUpdateEvent), DrawNext);
        WhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnEntries);
    }

    protected override void OnPreOpen()
    {
        Draw();
        m_Next.SetActive(false);
        DrawNext(Model.GetRecommendBoss());
    }

    void DrawNext(int boss) => m_Next.Live()?.UpdateBossRebornCoolDown(boss);
    void OnEntries(int dataMapId) => m_Next.Live()?.OnDungeonRecodChange(dataMapId);

    void Draw()
    {
        if (m_AutoChallenge.Live() is { } auto) auto.isOn = Model.autoChallenge;
        if (m_DoubleChallenge.Live() is { } twice) twice.isOn = Model.isDoubleAward;
    }

    static bool Has(VipPrivilegeType privilege) => Honour.GetVipPrivilegeCnt(privilege) > 0;
    static void Refuse(string notice, VipPrivilegeType privilege) => SysNotifyMgr.Instance.ShowTip(notice, Honour.GetPrivilegeVipLv(privilege, 0));

    static void SwitchAuto()
    {
        if (Has(VipPrivilegeType.DemonJarAuto)) Model.autoChallenge = !Model.autoChallenge;
        else Refuse("DemonJarAutoVip", VipPrivilegeType.DemonJarAuto);
    }

    static void SwitchDouble()
    {
        if (Has(VipPrivilegeType.DemonJarDouble) || Model.oldDouble) Model.RequestSetDoubleAward(!Model.isDoubleAward);
        else Refuse("DemonJarDoubleVip", VipPrivilegeType.DemonJarDouble);
    }
}
