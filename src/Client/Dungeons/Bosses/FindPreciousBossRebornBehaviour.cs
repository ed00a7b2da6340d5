namespace Vexal.UI;

/// <summary>Notice that a boss whom the player follows has respawned or soon will, with a button that leads there.</summary>
public class FindPreciousBossRebornBehaviour : PushPanel
{
    /// <summary>
    /// In the boss home, the buttons of the dungeon are at the right edge of the screen. The card is shown beside them, below the warnings of boss
    /// skills.
    /// </summary>
    static readonly Vector2 offsetInBossHome = new(-44, -26);

    UIRect m_Card;
    Label m_BossRebornTimer, m_BossName, m_BossLevel;
    Picture m_BossIcon;
    PressButton m_Goto, m_Close;
    float timer;

    static FindPreciousModel Model => FindPreciousModel.Instance;
    static FindPreciousModel.BossNotify Notice => Model.currentBossNotify;

    /// <summary>The hero waits inside the boss home for its bosses, so he needs the notice there.</summary>
    public override bool IsForDungeons => FindPreciousModel.IsInBossHomeWith(Notice.bossId);

    protected override void OnCreated()
    {
        m_Goto.AddListener(GoToBoss);
        m_Close.AddListener(Confirm);
    }

    public override void Init()
    {
        Model.bossRebornNotifyChangeEvent -= DisplayRebornBoss;
        Model.bossRebornNotifyChangeEvent += DisplayRebornBoss;
        DisplayRebornBoss();
    }

    public override void UnInit() => Model.bossRebornNotifyChangeEvent -= DisplayRebornBoss;

    public void DisplayRebornBoss()
    {
        // Removing a notice selects the next one, which calls this method again.
        if (Notice.bossId != 0 && !BossNoticeFilter.IsWorthNotice(Notice.bossId)) { Model.ReportConfirmBossRebornNotify(Notice); return; }
        Owner.Active = Notice.bossId != 0;
        StartTimeFor(Notice);
        m_Card.Anchored = IsForDungeons ? offsetInBossHome : default;
        if (NPCConfig.Get(Notice.bossId) is not { } row) return;
        m_BossIcon.SetSprite(row.HeadPortrait);
        m_BossName.Write(row.charName);
        m_BossLevel.Write(Language.Get("FindPrecious_11", row.NPCLV));
        DisplayCountDown();
    }

    protected override void OnLateStep()
    {
        if ((timer += Clocks.Step) <= 1) return;
        timer = 0;
        int boss = Notice.bossId;
        bool isOutdated = DemonJarConfig.Has(boss) || Model.TryGetBossInfo(boss, out var info)
            && FindPreciousTimer.IsValidClockSetting(info.refreshTime);
        if (!Model.IsBossAlive(boss) && isOutdated) Model.ReportConfirmBossRebornNotify(Notice);
        DisplayCountDown();
    }

    void DisplayCountDown()
    {
        if (Model.IsBossAlive(Notice.bossId)) { m_BossRebornTimer.Write(Language.Get("BossAlreadyReborn")); return; }
        if (!Model.TryGetBossInfo(Notice.bossId, out var info)) return;
        int left = (int)(info.refreshTime - TimeUtility.ServerNow).TotalSeconds;
        m_BossRebornTimer.Write(left > 0 ? Language.Get("BossRebornCountDown", left) : Language.Get("BossAlreadyReborn"));
    }

    void Confirm()
    {
        if (Notice.bossId == 0) Owner.Active = false;
        else Model.ReportConfirmBossRebornNotify(Notice);
    }

    void GoToBoss()
    {
        BossNavigation.GoToBoss(Notice.bossId);
        Confirm();
    }
}

/// <summary>Leads the hero to a boss, wherever he is now.</summary>
public static class BossNavigation
{
    static FindPreciousModel Model => FindPreciousModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static bool IsInDungeon(int exceptMap = 0) => Hero.MapID != exceptMap && MapConfig.Get(Hero.MapID) is { MapFBType: not 0 };

    /// <summary>If the hero can't go there, a tip says why.</summary>
    public static void GoToBoss(int boss)
    {
        var kind = Model.GetBossFindPreciousType(boss);
        if (kind == FindPreciousType.WorldBoss && CrossServerUtility.IsCrossServer()) SysNotifyMgr.Instance.ShowTip("CrossMap10");
        else if (kind == FindPreciousType.BossHome) BossHomeWin.GoToNpc(boss);
        else if (kind == FindPreciousType.ElderGodArea) ElderGodAreaWin.GoToNpc(boss);
        else if (!Model.IsBossUnlock(boss)) SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Model.GetBossUnLockRealm(boss));
        else if (CrossServerUtility.IsCrossServerBoss()
            && kind == FindPreciousType.CrossServerBoss) MapTransferUtility.Instance.MoveToNPC(boss, 0, false);
        else if (IsInDungeon(MapIds.DemonGround)) SysNotifyMgr.Instance.ShowTip("InDungeon_CantGo");
        else if (kind == FindPreciousType.WorldBoss) MapTransferUtility.Instance.MoveToNPC(boss, 0, false);
        else if (kind == FindPreciousType.CrossServerBoss) EnterCrossServer(boss);
        else if (kind == FindPreciousType.DemonJar) OpenDemonJar(boss);
        else if (kind == FindPreciousType.SablecrestBoss) OpenSablecrestBosses(boss);
        else if (kind == FindPreciousType.PersonalBoss) WindowCenter.Instance.Open("FindPreciousFrameWin", false, 3);
    }

    static void EnterCrossServer(int boss)
    {
        var model = CrossServerBossModel.Instance;
        model.selectedBoss = boss;
        model.RequestEnter();
    }

    /// <summary>Opens the demon jar window with this boss selected instead of the recommended one.</summary>
    static void OpenDemonJar(int boss)
    {
        const int page = 0;
        var model = DemonJarModel.Instance;
        (model.selectedBoss, model.lockSelectedBoss) = (boss, true);
        WindowCenter.Instance.Open("FindPreciousFrameWin", false, page);
    }

    static void OpenSablecrestBosses(int boss)
    {
        SablecrestBossModel.Instance.assginSelectBossId = boss;
        WindowCenter.Instance.Open("FindPreciousFrameWin", false, FindPreciousFrameWin.SablecrestBossTab);
    }
}

/// <summary>Explains what it means to follow a boss: the player gets a notice before it respawns.</summary>
public class FindPreciousSubscribeHintWin : Window
{
    Label m_HintContent;

    protected override void OnPreOpen() =>
        m_HintContent.Write(Language.Get(WindowCenter.Instance.IsOpen("DemonJarWin") ? "DemonJar_Focus" : "FightTreasure_Focus"));
}
