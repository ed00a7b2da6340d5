using Newtonsoft.Json.Linq;

/// <summary>Settings of dungeons, bosses, duels and assistance.</summary>
public static partial class GeneralDefine
{
    /// <summary>Number of rewarded boss kills by kind of boss: 0 world bosses, 2 bosses of the cross-server.</summary>
    [Tunable("KillBossCntLimit", 2)] public static Dictionary<int, int> bossWearyValues { get; private set; } = [];
    /// <summary>Maps whose bosses are spread over more lines while the server is new, and the day of the server on which that ends.</summary>
    [Tunable("BossShunt")] public static List<int> bossShuntMaps { get; private set; } = [];
    [Tunable("BossShunt", 3)] public static int bossShuntDays { get; private set; }
    /// <summary>Limit of large chests that a player can open on the boss map of the cross-server.</summary>
    [Tunable("DogzBoxLimit")] public static int dogzBoxLimit { get; private set; }

    /// <summary>Map of the ruins dungeon.</summary>
    [Tunable("SpRewardMapID")] public static int ruinsTranscriptMapId { get; private set; }
    /// <summary>The item that is collected in the kylin's home. Index: the line.</summary>
    [Tunable("KirinNpc", 2)] public static int[] kylinHomeCollectItems { get; private set; } = [];
    /// <summary>NPC id of the cage in the guard dungeon, and the seconds between the speech bubbles of the guards.</summary>
    [Tunable("GuardFBCageNPCID")] public static int guardDungeonCageNPCID { get; private set; }
    [Tunable("GuardFBCageNPCID", 3)] public static float guardBubbleInterval { get; private set; }
    /// <summary>Monster of the ice vein dungeon → points for killing it.</summary>
    [Tunable("IceLodeNeedPoint", 2)] public static Dictionary<int, int> iceCrystalMonsterScores { get; private set; } = [];
    [Tunable("MuneKadoTrialBossHead")] public static Dictionary<int, string> trailBossHeadIcons { get; private set; } = [];
    [Tunable("MunekadoLockLimit")] public static int munekadolockLimit { get; private set; }
    /// <summary>Buff for heroes who are this many levels below the world level, in the first dungeon.</summary>
    [Tunable("XjmjAddHarm")] public static int fairyLandBuffCondition { get; private set; }
    [Tunable("XjmjAddHarm", 2)] public static int fairyLandBuffId { get; private set; }
    /// <summary>Guide that explains the buff of the first dungeon.</summary>
    public static int fairyLandGuideId { get; } = 82;

    /// <summary>The area of the elder gods: the maximum anger, how long speech bubbles stay, and the NPC id of the greatest boss.</summary>
    [Tunable("AngryAdd", 4)] public static int elderGodAreaAngerTotal { get; private set; }
    [Tunable("ElderGodTalkingTime")] public static int elderGodTalkingTime { get; private set; }
    [Tunable("ElderGodBigBoss")] public static int elderGodBigBoss { get; private set; }

    /// <summary>Ancient battlefield: achievements for total kills.</summary>
    [Tunable("ElderBattleTarget")] public static List<int> ancientGrandTotalAchievements { get; private set; } = [];
    /// <summary>Ancient battlefield: achievements for kills without a death.</summary>
    [Tunable("ElderBattleTarget", 2)] public static List<int> ancientContinueKillAchievements { get; private set; } = [];
    /// <summary>Ancient battlefield: the prize of the winner.</summary>
    public static List<Item> ancientKingAwards { get; private set; } = [];
    [Tunable("ElderBattlefieldTopAward", IsOptional = true)] static void ReadAncientKingAwards(string cell) =>
        ancientKingAwards = ParseJson<List<int[]>>(cell).ConvertAll(prize => new Item(prize[0], prize[1]));

    /// <summary>Demon jar: levels from which hints and red points are shown, and the seconds without input until the next challenge starts.</summary>
    [Tunable("DemonJarFirstRemin")] public static int demonJarHintLevelLimit { get; private set; }
    [Tunable("DemonJarFirstRemin", 2)] public static int demonJarHintLineId { get; private set; }
    [Tunable("DemonJarRedPoint")] public static int demonJarRedPoint { get; private set; }
    [Tunable("DemonJarLevelLimit")] public static int demonJarLevelLimit { get; private set; }
    [Tunable("DemonJarAutoTime")] public static int demonJarAutoTime { get; private set; }

    [Tunable("RuneTowerSweepBuy")] public static int runeTowerSweepBuyTimes { get; private set; }
    [Tunable("RuneTowerSweepBuy", 2)] public static int runeTowerSweepBuyPrice { get; private set; }
    /// <summary>Dungeons that can be entered for currency instead of tickets.</summary>
    [Tunable("FBEnterTickeyAuto")] public static List<int> dungeonCanUseMoneyIds { get; private set; } = [];
    /// <summary>Maps on which auto-play doesn't use the XP skill.</summary>
    [Tunable("XpNoUseDungeon")] public static List<int> NoXpDungeons { get; private set; } = [];

    /// <summary>Map → seconds until the client revives a dead hero.</summary>
    [Tunable("DuplicatesRebornTime", 2)] public static Dictionary<int, int> dungeonRebornClientTimes { get; private set; } = [];
    /// <summary>Maps on which auto-play continues after a revival.</summary>
    [Tunable("RebornAutoFightDungeon")] public static List<int> RebornAutoFightMapID { get; private set; } = [];

    /// <summary>Maps on which no notice about revived bosses is shown, for world bosses, boss home, elder gods, demon jar and cross-server.</summary>
    [Tunable("NoRebornRemindMap")] public static List<int> worldBossNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 2)] public static List<int> bossHomeNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 3)] public static List<int> elderGodNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 4)] public static List<int> demonJarNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 5)] public static List<int> dogzNoRebornRemindMaps { get; private set; } = [];

    /// <summary>Rewards for assisting other players against a boss.</summary>
    [Tunable("AssistAward")] public static Dictionary<int, List<int>> BossAssistAward { get; private set; } = [];
    /// <summary>Rewards for assisting other players in a dungeon.</summary>
    [Tunable("AssistAward", 2)] public static Dictionary<int, List<int>> FBAssistAward { get; private set; } = [];

    /// <summary>Helpers that the client controls: hero level → realm.</summary>
    [Tunable("SGZCRobotRealm", ValuesColumn = 2)] public static Dictionary<int, int> SgzcRealm { get; private set; } = [];
    /// <summary>Helpers that the client controls: job → level → equipment.</summary>
    public static Dictionary<int, Dictionary<int, GA_NpcFightSgzcZZ.EquipRandomInfo>> SgzzRobotEquipDict { get; } = [];
    [Tunable("SGZCHelpBattleEquip")] static void ReadHelperEquips(string job1, string job2, string job3)
    {
        foreach (var (number, cell) in new[] { job1, job2, job3 }.Index())
            if (cell != "") SgzzRobotEquipDict[number + 1] = ParseJson<List<JToken>>(cell)
                .ToDictionary(level => (int)level["LV"]!, level => ReadOutfit(level["Equips"]!));
    }

    static GA_NpcFightSgzcZZ.EquipRandomInfo ReadOutfit(JToken equips)
    {
        var pieces = (int[][])TunableReader.FromJson(typeof(int[][]), equips);
        return new()
        {
            randClothesItemIDs = pieces[0], randWeaponItemIDs = pieces[1], randSecondaryItemIDs = pieces[2],
            randWingItemIDs = pieces[3], godWeaponIDs = pieces[4],
        };
    }

    /// <summary>Teams: the seconds in which members must confirm that they are ready, and the seconds until matching gives up.</summary>
    [Tunable("TeamReadyTime")] public static int teamReadyTime { get; private set; }
    [Tunable("TeamMatchingTimeOut")] public static int teamMatchingTimeOut { get; private set; }
    /// <summary>Team invitations to the whole server: {"target":[level limits]}, and how many players can be invited.</summary>
    [Tunable("TeamWorldCall")] public static string teamWorldCall { get; private set; } = "";
    [Tunable("TeamWorldCall", 2)] public static int teamWorldCallInviteCount { get; private set; }

    /// <summary>The day of the server on which duels across servers open.</summary>
    [Tunable("CrossRealmCfg")] public static int crossServerOneVsOneOpenDay { get; private set; }
}
