namespace Vexal.UI;

/// <summary>
/// Health bar of the boss in a solo demon jar fight, and the damage ranking. The health falls with time instead of with single hits. The server
/// reports it now and then; between reports the client lowers it at the given speed.
/// </summary>
public class DemonJarBossLifeBarWin : Window
{
    const long BOSSHP_TOTAL = 1000000000, Millionth = BOSSHP_TOTAL / 1000000;
    const double TenThousandth = 0.0001;

    BossLifeBar m_BossLifeBar;
    DungeonRankBehaviour m_RankBehaviour;
    TargetBriefInfo.MonsterInfo bossInfo;
    bool inited;
    long m_CurrentHp = BOSSHP_TOTAL;

    long currentHp { get => m_CurrentHp; set => m_CurrentHp = Math.Max(0, value); }

    static DungeonModel Dungeons => DungeonModel.Instance;

    protected override void AddListeners() => ListenWhileOpen(Dungeons, nameof(DungeonModel.updateMissionEvent), OnUpdateMission);

    protected override void OnPreOpen()
    {
        (inited, bossInfo) = (false, default);
        m_BossLifeBar.SetActive(false);
        m_RankBehaviour.Init(DemonJarModel.DATA_MAPID);
    }

    /// <summary>Keeps the bar behind the other windows.</summary>
    protected override void OnActived()
    {
        base.OnActived();
        At.MoveFirst();
    }

    void InitBossLifeBar()
    {
        if (NPCConfig.Get(TargetBriefInfo.bossInfo.npcId) is not { } npc || m_BossLifeBar.IfAlive() is not { } bar) return;
        bar.SetActive(true);
        UpdateServerRemainHP();
        bar.SetBaseInfo(npc.NPCID, (ulong)currentHp, BOSSHP_TOTAL, npc.NPCLV);
        inited = true;
    }

    void RefreshBossLifeBar() => m_BossLifeBar.IfAlive()?.Show((ulong)currentHp, BOSSHP_TOTAL);
    void UpdateServerRemainHP() => currentHp = Dungeons.mission.remainHPPer * Millionth;

    void OnUpdateMission()
    {
        if (!inited && Dungeons.mission.remainHPPer >= 1) InitBossLifeBar();
        else if (inited)
        {
            UpdateServerRemainHP();
            RefreshBossLifeBar();
        }
    }

    protected override void LateUpdate()
    {
        if (inited) currentHp -= (long)(Clocks.Step * Dungeons.mission.hpReduceSpeed * TenThousandth * BOSSHP_TOTAL);
        if (inited && currentHp < 1 || PlayerDatas.Instance.baseData.MapID != DemonJarModel.SINGLEMAPID) { CloseImmediately(); return; }
        if (bossInfo == TargetBriefInfo.bossInfo) return;
        bossInfo = TargetBriefInfo.bossInfo;
        if (bossInfo.instanceId == 0) return;
        if (inited) RefreshBossLifeBar(); else InitBossLifeBar();
    }
}
