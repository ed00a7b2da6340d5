using Vexal.UI;

// How a dungeon ended. Each shows it in a window of its own, or in the common one.
public partial class DungeonModel
{
    /// <summary>Empty where something else than a window tells of it.</summary>
    static readonly Dictionary<int, string> victoryWindows = new()
    {
        [MapIds.MistKing] = "HazyDemonKingVictoryWin", [MapIds.KingsHall] = "HazyDemonKingVictoryWin", [MapIds.HeavenBattle] = "HeavenVictoryWin",
        [MapIds.HatHunt] = "DungeonSlayerVictoryWin", [MapIds.FrogHunt] = "DungeonSlayerVictoryWin", [MapIds.PotHunt] = "DungeonSlayerVictoryWin",
        [MapIds.TurningGrove] = "DungeonExpUpVictoryWin", [MapIds.RuneTower] = "DungeonRuneTowerVictoryWin", [MapIds.IceVein] = "DungeonIceCrystalVictoryWin",
        [MapIds.OldBattlefield] = "", [MapIds.GuildWar] = "", [MapIds.RealmFight] = "", [MapIds.GuardSky] = "DungeonGuardSkySettleWin", [MapIds.WindsMeet] = "DungeonChaosVictoryWin",
        [MapIds.MountBoss] = "RidingPetBossVictoryWin", [MapIds.StrawJail] = "DungeonGuardVictoryWin", [MapIds.AllianceBoss] = "AllianceBossVictoryWin",
        [MapIds.SoulsDungeon] = "DungeonGatherSoulVictoryWin", [MapIds.SkyTower] = "SkyTowerVictoryWin", [MapIds.GatedBoss] = "SablecrestBossVictoryWin",
        [MapIds.StackedHouse] = "DungeonNuwaVictoryWin", [MapIds.JarHall] = "DemonJarVictoryWin",
    };
    static readonly Dictionary<int, string> defeatWindows = new()
    {
        [MapIds.HeavenBattle] = "HeavenFailureWin", [MapIds.OldBattlefield] = "", [MapIds.GuildWar] = "", [MapIds.GuardSky] = "DungeonGuardSkyDefeatWin",
    };

    /// <summary>How the last dungeon ended. It stays until the next one ends.</summary>
    public DungeonResult dungeonResult { get; set; }

    public event Action? onDungeonResultEvent;
    /// <summary>A sweep has ended, and its window opens.</summary>
    public event Action? getDungeonResultEvent;

    /// <summary>A text that cannot be read leaves everything as it was.</summary>
    public void ProcessResult(string json)
    {
        string text = UIHelper.ServerStringTrim(json);
        dungeonResult = RecordReading.Strict<DungeonResult>(text);
        if (AdventureStage.IsInAdventureStage)
        {
            ClearScreen();
            OpenOnce("DungeonAdventureVictoryWin");
        }
        else if (dungeonResult.isSweep == 1) ShowSweep(text);
        else ShowEnd();
        Signals.RaiseEach(onDungeonResultEvent);
    }

    void ShowSweep(string text)
    {
        sweepPrice.Answered();
        if (dungeonResult.dataMapID == MapIds.RuneTower)
        {
            ModelCenter.Instance.GetModel<RuneTowerModel>().OnGetSweepResult(text);
            return;
        }
        if (dungeonResult.dataMapID != MapIds.Trial) WindowCenter.Instance.Close("DungeonSweepWin");
        WindowCenter.Instance.Open(dungeonResult.dataMapID == MapIds.Trial ? "TrialSweepResultWin" : "DungeonSweepResultWin");
        Signals.RaiseEach(getDungeonResultEvent);
    }

    static void ClearScreen()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    void ShowEnd()
    {
        ClearScreen();
        SoundPlayer.Instance.StopBackGroundMusic();
        Data.hero?.Behaviour.StopHandupAI();
        WindowCenter.Instance.Close("DungeonEndCoolDownWin");
        WindowCenter.Instance.Close("DungeonPickUpItemCoolDownWin");
        int map = dungeonResult.dataMapID;
        if (map == MapIds.TurningGrove && !NewBieCenter.Instance.IsGuideCompleted(GeneralDefine.fairyLandGuideId)) NewBieCenter.Instance.FinishNewBieGuide(GeneralDefine.fairyLandGuideId);
        bool won = dungeonResult.isPass == 1;
        if (won && map == MapIds.TreasureHall) ShowTreasure();
        else if (EndWindow(map, won) is { Length: > 0 } window) WindowCenter.Instance.Open(window);
        if (won && map == MapIds.RealmFight) RealmBossShow.Open(Data.baseData.realmLevel);
        if (map == MapIds.JarHall) ModelCenter.Instance.GetModel<DemonJarModel>().NoteEnd(dungeonResult);
    }

    string EndWindow(int map, bool won) => won || map == MapIds.HeavenBattle && dungeonResult.conWinCnt >= 1
        ? victoryWindows.GetValueOrDefault(map, "DungeonVictoryWin")
        : defeatWindows.GetValueOrDefault(map, "DungeonDefeatedWin");

    void ShowTreasure()
    {
        if (ModelCenter.Instance.GetModel<TreasureModel>().HasMoreLevels(MapIds.TreasureHall, dungeonResult.lineID, dungeonResult.wheel))
        {
            WindowCenter.Instance.Open("DemonTreasureDungeonVictoryWin");
            return;
        }
        if (ClientDungeonStageUtility.isClientDungeon) UpdateCoolDown(DungeonCoolDownType.LeaveMap, MapIds.GourdCourt);
        WindowCenter.Instance.Open("DungeonGetTreasureVictoryWin");
        WindowCenter.Instance.Open("TreasureDungeonVictoryWin");
    }
}
