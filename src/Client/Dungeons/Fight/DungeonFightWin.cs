namespace Vexal.UI;

/// <summary>What a dungeon adds to the main interface: the way out. When the time to leave is over, the hero goes by himself.</summary>
public partial class DungeonFightWin : Window
{
    const int RealmDungeon = 31110, GuildBoss = 31210, PersonalBoss = 31240, Vein = IceCrystalVeinModel.ICECRYSTALVEIN_MAPID;

    PressButton m_ExitDungeon;
    Box m_ExitContainer;
    Label m_ExitCoolDown;

    bool excutedAutoExit;
    int written = -1;

    static DungeonModel Model => ModelCenter.Instance.GetModel<DungeonModel>();
    static int DataMap => Model.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
    static TimeSpan Left => Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow;

    protected override void AddListeners() => m_ExitDungeon.AddListener(AskToLeave);

    protected override void OnPreOpen()
    {
        excutedAutoExit = false;
        m_ExitDungeon.SetActive(!CrossServerUtility.IsCrossServerOneVsOne());
        Model.dungeonCoolDownEvent += OnCoolDown;
    }

    protected override void OnAfterOpen() { if (PlayerDatas.Instance.baseData.MapID == Vein) ModelCenter.Instance.GetModel<IceCrystalVeinModel>().IsIceCrystalVein_Copy = true; }
    protected override void OnPreClose() => Model.dungeonCoolDownEvent -= OnCoolDown;

    protected override void OnAfterClose()
    {
        var vein = ModelCenter.Instance.GetModel<IceCrystalVeinModel>();
        if (!vein.IsIceCrystalVein_Copy) return;
        vein.IsIceCrystalVein_Copy = false;
        PopupWindowsProcessor.Instance.Add(nameof(IceCrystalVeinWin));
    }

    void OnCoolDown(DungeonCoolDownType type) { if (type == DungeonCoolDownType.LeaveMap) excutedAutoExit = false; }

    protected override void LateUpdate()
    {
        var left = Left;
        string? words = DataMap switch { GuildBoss => "QuitCountDownUnionBoss", PersonalBoss => "QuitCountDownPersonalBoss", _ => null };
        m_ExitContainer.SetActive(left > TimeSpan.Zero && words is not null);
        if (left <= TimeSpan.Zero) return;
        int seconds = (int)left.TotalSeconds;
        if (words is not null && seconds != written) m_ExitCoolDown.Text = Language.Get(words, written = seconds);
        if (seconds >= 1 || excutedAutoExit) return;
        excutedAutoExit = true;
        // Whoever has reached a new realm may look around as long as he likes.
        if (DataMap != RealmDungeon || Model.dungeonResult.isPass != 1) Leave();
    }

    void AskToLeave()
    {
        var question = Language.Get(DungeonOpenTimeConfig.Get(DataMap)?.ExitDescription ?? "");
        if (question == "") Leave();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, static isYes => { if (isYes) Leave(); });
    }

    static void Leave()
    {
        if (DataMap is 32020 or 32030 or 32040 or 32050) ModelCenter.Instance.GetModel<CrossServerBossModel>().RequestExit();
        else Model.ExitCurrentDungeon();
    }
}
