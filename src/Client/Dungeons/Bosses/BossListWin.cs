namespace Vexal.UI;

/// <summary>Base of the windows whose list has bosses and common monsters. For a boss it shows all details, for other rows a short view.</summary>
public abstract class BossListWin : Window
{
    /// <summary>Seconds until the details of a selected row are shown, so that scrolling through the list doesn't load every boss.</summary>
    const float DetailsDelay = 0.3f;

    CyclicScroll? m_Bosses;
    BossIntroduceBehaviour? m_BossIntroduce;
    BossSubscribeBehaviour? m_Subscribe;
    PressButton? m_Goto, m_KillRecord;
    UIRect? m_ContainerBoss;
    Label? m_Rest;
    KillListRow?[] m_Kills = [];
    /// <summary>Time at which the details of the new selection are shown; 0 if they already are.</summary>
    float detailsTime;

    protected static FindPreciousModel Bosses => FindPreciousModel.Instance;
    protected static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    protected static DungeonModel Dungeons => DungeonModel.Instance;
    protected static int CurrentDungeon => Dungeons.GetDataMapIdByMapId(Hero.MapID);

    protected abstract BossListModel ListModel { get; }
    protected abstract bool IsBoss(int npc);
    /// <summary>Shows the short view of a row that isn't a boss. 0 hides it.</summary>
    protected abstract void DisplayMonsterGroup(int npc);
    protected abstract void GotoKillBoss(int npc);
    /// <summary>Text of the button that leads to the boss.</summary>
    protected virtual string GotoText => Language.Get("WorldBoss_Go");
    /// <summary>The dungeon and line where the NPC lives.</summary>
    protected abstract (int Map, int Line) GetDungeon(int npc);

    protected override void AddListeners()
    {
        m_Goto.AddListener(() => GotoKillBoss(ListModel.selectedBoss));
        m_KillRecord.AddListener(ShowKillRecords);
        ListenWhileOpen(ListModel, nameof(BossListModel.bossSelectedEvent), OnBossSelected);
        ListenWhileOpen(Bosses, nameof(FindPreciousModel.bossInfoUpdateEvent), OnBossInfo);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) UpdateGotoButton(ListModel.selectedBoss); });
    }

    protected void ShowBosses(List<int> bosses, int selectedBoss)
    {
        ListModel.selectedBoss = selectedBoss;
        m_Bosses.IfAlive()?.Init(bosses, false);
        m_Bosses.IfAlive()?.MoveToCenter(bosses.IndexOf(selectedBoss));
        Display();
    }

    void OnBossSelected(int npc)
    {
        detailsTime = Clocks.Game + DetailsDelay;
        DisplaySubscribe(npc);
    }

    void OnBossInfo(int boss) { if (boss == ListModel.selectedBoss) DisplayKills(boss); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (detailsTime > 0 && Clocks.Game >= detailsTime) Display();
    }

    protected override void OnPreClose()
    {
        detailsTime = 0;
        m_BossIntroduce.IfAlive()?.Dispose();
    }

    void Display()
    {
        detailsTime = 0;
        int npc = ListModel.selectedBoss;
        bool isBoss = IsBoss(npc);
        m_BossIntroduce.SetActive(isBoss);
        m_ContainerBoss.SetActive(isBoss);
        if (!isBoss) m_BossIntroduce.IfAlive()?.Dispose();
        DisplayMonsterGroup(isBoss ? 0 : npc);
        UpdateGotoButton(npc);
        DisplaySubscribe(npc);
        if (!isBoss) return;
        m_BossIntroduce.IfAlive()?.Display(npc, true);
        DisplayKills(npc);
    }

    /// <summary>This isn't delayed. Otherwise a quick click on the switch would change the notices of the boss that was selected before.</summary>
    void DisplaySubscribe(int npc)
    {
        m_Subscribe.SetActive(IsBoss(npc));
        m_Subscribe.IfAlive()?.Display(npc);
    }

    /// <summary>If the hero's level is too low, the button shows the level that he needs.</summary>
    void UpdateGotoButton(int npc)
    {
        var (map, line) = GetDungeon(npc);
        int level = DungeonConfig.Get(Dungeons.GetDungeonId(map, line))?.LVLimitMin ?? 0;
        if (m_Goto.IfAlive() is not { } gotoButton || gotoButton.Owner.FindBelow<Label>(true) is not { } buttonText) return;
        gotoButton.Interactable = Hero.LV >= level;
        buttonText.Text = gotoButton.Interactable ? GotoText : Language.Get("L1120", level);
    }

    void DisplayKills(int boss)
    {
        var kills = Bosses.GetBossKillRecords(boss) ?? [];
        for (int i = 0; i < m_Kills.Length; i++) m_Kills[i].IfAlive()?.Show(i < kills.Count ? kills[i] : null);
        m_Rest.Write(Bosses.GetRespawnSeconds(boss) is > 0 and var respawnSeconds ? TimeUtility.SecondsToDHMSCHS(respawnSeconds) : "");
    }

    void ShowKillRecords()
    {
        Bosses.ViewKillRecordsBoss = ListModel.selectedBoss;
        WindowCenter.Instance.Open<KillRecordsWin>();
    }

    /// <summary>Closes the windows and lets the hero walk to the NPC.</summary>
    protected static void WalkToNpc(int npc)
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<FindPreciousFrameWin>();
        MapTransferUtility.Instance.MoveToNPC(npc, 0, false);
    }

    protected bool IsLocked(int npc)
    {
        if (!IsBoss(npc) || Bosses.IsBossUnlock(npc)) return false;
        ShowRealmTip(npc);
        return true;
    }

    protected static void ShowRealmTip(int npc) => SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Bosses.GetBossUnLockRealm(npc));
}
