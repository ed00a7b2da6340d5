namespace Vexal.UI;

/// <summary>The elder god area: its bosses, their drops, and how many entries the hero has left today.</summary>
public class ElderGodAreaWin : BossListWin
{
    const int NoTimes = 1, AlreadyInArea = 2, InOtherDungeon = 3, Locked = 4;
    const int PlayDungeonAchievement = 37, KillBossAchievement = 4, GuideEffect = 1;

    ElderEliteMonsterBehaviour m_EliteMonsterBehaviour;
    Label m_Times;
    Component m_GuideAt;

    static ElderGodAreaModel Gods => ElderGodAreaModel.Instance;
    protected override BossListModel ListModel => Gods;
    static int EntriesLeft => Dungeons.GetTotalTimes(MapIds.ElderGods) - Dungeons.GetEnterTimes(MapIds.ElderGods);

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), (int _) => ShowTimes());
    }

    protected override void OnPreOpen() => ShowTimes();
    void ShowTimes() => m_Times.Write(Language.Get("Dungeon_LeavingTimes", EntriesLeft));

    protected override void OnActived()
    {
        base.OnActived();
        ShowBosses(Gods.GetElderGodNpces(), Gods.GetRecommendNpc());
        CheckAchievementGuide();
    }

    protected override bool IsBoss(int npc) => IsBossNpc(npc);
    static bool IsBossNpc(int npc) => ElderGodAreaConfig.Get(npc)?.MonsterType == ElderGodBreifInfoBehaviour.Boss;

    protected override void DisplayMonsterGroup(int npc)
    {
        m_EliteMonsterBehaviour.SetActive(npc != 0);
        if (npc != 0) m_EliteMonsterBehaviour.IfAlive()?.Display(npc);
    }

    void CheckAchievementGuide()
    {
        if (m_GuideAt.IfAlive() is { } button && SuccessConfig.Get(AchievementGoto.guideAchievementId) is { } achievement
            && (achievement.Type == KillBossAchievement || achievement is { Type: PlayDungeonAchievement, Condition: [MapIds.ElderGods, ..] }))
            AchievementGuideEffectPool.Require(GuideEffect, button);
    }

    static int TestEnterDungeon(int npc)
    {
        if (IsBossNpc(npc) && !Bosses.IsBossUnlock(npc)) return Locked;
        if (CurrentDungeon == MapIds.ElderGods) return AlreadyInArea;
        if (EntriesLeft < 1) return NoTimes;
        return Hero.MapID != MapIds.DemonGround && MapUtility.IsDungeon(Hero.MapID) ? InOtherDungeon : 0;
    }

    /// <summary>Says what the entry costs. In the area, the way to a boss is free.</summary>
    protected override string GotoText
    {
        get
        {
            if (CurrentDungeon == MapIds.ElderGods || Dungeons.GetTicketCost(MapIds.ElderGods, 0) is not { id: > 0 } ticket) return base.GotoText;
            int owned = PackModel.Instance.GetItemCountByID(PackType.Item, ticket.id, true);
            return owned >= ticket.count ? Language.Get("ElderGod_Enter", ticket.count, owned)
                : Language.Get("ElderGod_EnterPaid", DungeonSuppliesLackWin.GetTicketPrice(new(MapIds.ElderGods, 0)) * (ticket.count - owned));
        }
    }

    protected override void GotoKillBoss(int npc) => GoToNpc(npc);
    protected override (int Map, int Line) GetDungeon(int npc) => (MapIds.ElderGods, 0);

    /// <summary>Leads the hero to a monster of the elder god area, wherever he is now.</summary>
    internal static void GoToNpc(int npc)
    {
        switch (TestEnterDungeon(npc))
        {
            case Locked: ShowRealmTip(npc); break;
            case AlreadyInArea: WalkToNpc(IsBossNpc(npc) ? npc : Gods.GetRecommendEliteNpc()); break;
            case NoTimes: SysNotifyMgr.Instance.ShowTip("ElderGodNoTimes"); break;
            case InOtherDungeon: SysNotifyMgr.Instance.ShowTip("DungeonNoGO"); break;
            default:
                Gods.selectedBoss = npc;
                DungeonSuppliesLackWin.lackType = DungeonSuppliesLackWin.LackType.ElderGodArea;
                WindowCenter.Instance.Open<DungeonSuppliesLackWin>();
                break;
        }
    }
}

/// <summary>Details of the row that stands for all elite monsters of the elder god area.</summary>
public class ElderEliteMonsterBehaviour : Component
{
    ModelView? m_RawImage;

    public void Display(int npcId)
    {
        if (m_RawImage.IfAlive() is { } stage && NPCConfig.Get(npcId) is { } row)
            UI3DModelExhibition.Instance.ShowNPC(npcId, row.UIModelRotation, stage);
    }

    public void Dispose() => UI3DModelExhibition.Instance.StopShow();
}

/// <summary>A row of the elder god list: one boss, or all elite monsters.</summary>
public class ElderGodBreifInfoBehaviour : BossAreaListItem<ElderGodAreaModel>
{
    protected override int MonsterType => ElderGodAreaConfig.Get(bossId)?.MonsterType ?? 0;
    protected override string Portrait => ElderGodAreaConfig.Get(bossId)?.PortraitID ?? "";
    protected override string GroupName => Language.Get("ElderGodMonster");
}
