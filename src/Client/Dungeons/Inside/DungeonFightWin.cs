namespace Vexal.UI;

/// <summary>The way out of a dungeon: by the hero's wish, or when its time is over.</summary>
public class DungeonFightWin : Window
{
    const int Souls = 31340, RealmDungeon = 31110, GuildBoss = 31210, PersonalBoss = 31240, IceVein = 31140;

    PressButton m_ExitDungeon;
    TreeObject m_ExitContainer;
    Label m_ExitCoolDown;
    bool excutedAutoExit;
    int written = -1;

    static DungeonModel Model => ModelCenter.Instance.GetModel<DungeonModel>();
    static int MapId => PlayerDatas.Instance.baseData.MapID;
    static int DataMap => Model.GetDataMapIdByMapId(MapId);

    protected override void AddListeners() => m_ExitDungeon.SetListener(AskToLeave);

    protected override void OnPreOpen()
    {
        excutedAutoExit = false;
        m_ExitContainer.Active = false;
        m_ExitDungeon.SetActive(!CrossServerUtility.IsCrossServerOneVsOne());
        Model.dungeonCoolDownEvent += OnCoolDown;
    }

    protected override void OnPreClose() => Model.dungeonCoolDownEvent -= OnCoolDown;

    protected override void OnAfterOpen() { if (MapId == IceVein) ModelCenter.Instance.GetModel<IceCrystalVeinModel>().IsIceCrystalVein_Copy = true; }

    protected override void OnAfterClose()
    {
        var vein = ModelCenter.Instance.GetModel<IceCrystalVeinModel>();
        if (!vein.IsIceCrystalVein_Copy) return;
        vein.IsIceCrystalVein_Copy = false;
        PopupWindowsProcessor.Instance.Add("IceCrystalVeinWin", 0);
    }

    void OnCoolDown(DungeonCoolDownType type) { if (type == DungeonCoolDownType.LeaveMap) excutedAutoExit = false; }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double left = (Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow).TotalSeconds;
        m_ExitContainer.Active = left > 0 && DataMap is GuildBoss or PersonalBoss;
        if (left <= 0) return;
        if ((int)left != written && m_ExitContainer.Active)
            m_ExitCoolDown.Text = Language.Get(DataMap == GuildBoss ? "QuitCountDownUnionBoss" : "QuitCountDownPersonalBoss", written = (int)left);
        if (left >= 1 || excutedAutoExit) return;
        excutedAutoExit = true;
        if (DataMap != RealmDungeon || Model.dungeonResult.isPass != 1) Leave();
    }

    void AskToLeave()
    {
        if (AdventureStage.IsInAdventureStage) Ask("HazyExitAdventureConfirm", AdventureStage.Exit);
        else if (DataMap == Souls) Ask(Model.mission.step < 2 ? "GatherSoulDungeonExitTip_0" : "GatherSoulDungeonExitTip_1", Leave);
        else Ask(DungeonOpenTimeConfig.Get(DataMap)?.ExitDescription ?? "", Leave);
    }

    /// <summary>Where nothing is lost nobody is asked.</summary>
    static void Ask(string key, Action leave)
    {
        var text = key.Length > 0 ? Language.Get(key) : "";
        if (string.IsNullOrEmpty(text)) leave();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), text, isYes => { if (isYes) leave(); });
    }

    static void Leave()
    {
        if (ClientDungeonStageUtility.isClientDungeon) ClientDungeonStageUtility.ExitNormalClientDungeon();
        else if (MapId is 32020 or 32030 or 32040 or 32050) ModelCenter.Instance.GetModel<CrossServerBossModel>().RequestExit();
        else Model.ExitCurrentDungeon();
    }
}
