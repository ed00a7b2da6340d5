namespace Vexal.UI;

// The way out: by the hero's wish, or when the time is over. Where there is a next storey, the time leads there.
public partial class DungeonFightWin
{
    TreeObject m_ExitContainer;
    Label m_ExitCoolDown;
    bool excutedAutoExit;
    int written;
    DateTime leaveTime;

    void ReadLeaveTime()
    {
        (excutedAutoExit, written, leaveTime) = (false, -1, Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap));
        m_ExitContainer.Active = false;
    }

    void OnCoolDown(DungeonCoolDownType type) { if (type == DungeonCoolDownType.LeaveMap) ReadLeaveTime(); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double left = (leaveTime - TimeUtility.ServerNow).TotalSeconds;
        int map = left > 0 ? DataMap : 0;
        m_ExitContainer.Active = map is MapIds.GuildBeast or MapIds.PersonalBoss;
        if (left <= 0) return;
        if (m_ExitContainer.Active && (int)left != written)
            m_ExitCoolDown.Text = Language.Get(map == MapIds.GuildBeast ? "QuitCountDownUnionBoss" : "QuitCountDownPersonalBoss", written = (int)left);
        if (left >= 1 || excutedAutoExit) return;
        excutedAutoExit = true;
        EndOfTime(MapUtility.GetDataMapId());
    }

    static void EndOfTime(int map)
    {
        if (ClientDungeonStageUtility.isClientDungeon)
        {
            if (ClientDungeonStageUtility.clientMapId is MapIds.MistKing or MapIds.MoonMeadow or MapIds.LastMeadow or MapIds.GourdCourt or MapIds.PersonalBoss or MapIds.StrawJail or MapIds.OwnJarHall)
                ClientDungeonStageUtility.ExitNormalClientDungeon();
        }
        else if (map is MapIds.KingsHallAbroad or MapIds.MoonMeadowAbroad or MapIds.LastMeadowAbroad) ModelCenter.Instance.GetModel<CrossServerBossModel>().RequestExit();
        else if (map == MapIds.RuneTower) RuneTowerGoesOn();
        else if (map == MapIds.SkyTower) SkyTowerGoesOn();
        else if (map == MapIds.TreasureHall) TreasureHallGoesOn();
        else if (map != MapIds.RealmFight || Model.dungeonResult.isPass != 1) Model.ExitCurrentDungeon();
    }

    void AskToLeave()
    {
        int map = DataMap;
        if (AdventureStage.IsInAdventureStage) Ask(Language.Get("HazyExitAdventureConfirm"), AdventureStage.Exit);
        else Ask(ExitQuestion(map), () => Leave(map));
    }

    static string ExitQuestion(int map)
    {
        if (map == Souls) return Language.Get(Model.mission.step < 2 ? "GatherSoulDungeonExitTip_0" : "GatherSoulDungeonExitTip_1");
        if (map != BossHome) return DungeonOpenTimeConfig.Get(map)?.ExitDescription is { Length: > 0 } key ? Language.Get(key) : "";
        int floor = Data.baseData.dungeonLineId + 1;
        var home = ModelCenter.Instance.GetModel<BossHomeModel>();
        int rank = home.GetFloorVipRequirement(floor);
        return Data.baseData.VIPLv >= rank ? ""
            : Language.Get("QuitRemindBossHome", DungeonConfig.Get(Model.GetDungeonId(map, floor - 1))?.FBName ?? "", rank,
                home.GetVipLackCost(floor));
    }

    /// <summary>Where nothing is lost nobody is asked.</summary>
    static void Ask(string text, Action leave)
    {
        if (string.IsNullOrEmpty(text)) leave();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), text, isYes => { if (isYes) leave(); });
    }

    /// <summary>Some dungeons are played by the client or by the server, whoever has them.</summary>
    static void Leave(int map)
    {
        if (map is MapIds.CrossServerBoss or MapIds.KingsHallAbroad or MapIds.MoonMeadowAbroad or MapIds.LastMeadowAbroad) ModelCenter.Instance.GetModel<CrossServerBossModel>().RequestExit();
        else if (ClientDungeonStageUtility.isClientDungeon) ClientDungeonStageUtility.ExitNormalClientDungeon();
        else Model.ExitCurrentDungeon();
    }
}
