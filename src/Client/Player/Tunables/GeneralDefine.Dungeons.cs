using Newtonsoft.Json.Linq;

/// <summary>Dungeons, bosses, duels and the help of others.</summary>
public static partial class GeneralDefine
{
    /// <summary>How often bosses of a kind pay: 0 world bosses, 2 those of the cross-server.</summary>
    [Tunable("KillBossCntLimit", 2)] public static Dictionary<int, int> bossWearyValues { get; private set; } = [];
    /// <summary>Maps on which new servers spread their bosses over more lines, and the day of the server on which that ends.</summary>
    [Tunable("BossShunt")] public static List<int> bossShuntMaps { get; private set; } = [];
    [Tunable("BossShunt", 3)] public static int bossShuntDays { get; private set; }
    /// <summary>Big chests that can be opened among the bosses of the cross-server.</summary>
    [Tunable("DogzBoxLimit")] public static int dogzBoxLimit { get; private set; }

    /// <summary>The ruins.</summary>
    [Tunable("SpRewardMapID")] public static int ruinsTranscriptMapId { get; private set; }
    /// <summary>By line, what is collected at the kylin's home.</summary>
    [Tunable("KirinNpc", 2)] public static int[] kylinHomeCollectItems { get; private set; } = [];
    /// <summary>The cage that is guarded, and seconds between the guards' words.</summary>
    [Tunable("GuardFBCageNPCID")] public static int guardDungeonCageNPCID { get; private set; }
    [Tunable("GuardFBCageNPCID", 3)] public static float guardBubbleInterval { get; private set; }
    [Tunable("IceLodeNeedPoint", 2)] public static Dictionary<int, int> iceCrystalMonsterScores { get; private set; } = [];
    [Tunable("MuneKadoTrialBossHead")] public static Dictionary<int, string> trailBossHeadIcons { get; private set; } = [];
    [Tunable("MunekadoLockLimit")] public static int munekadolockLimit { get; private set; }
    [Tunable("XjmjAddHarm")] public static int fairyLandBuffCondition { get; private set; }
    [Tunable("XjmjAddHarm", 2)] public static int fairyLandBuffId { get; private set; }
    /// <summary>The guide during which the blessing of the first dungeon is explained.</summary>
    public static int fairyLandGuideId { get; } = 82;

    /// <summary>The elder gods: their full anger, how long their words stay, and the greatest of them.</summary>
    [Tunable("AngryAdd", 4)] public static int elderGodAreaAngerTotal { get; private set; }
    [Tunable("ElderGodTalkingTime")] public static int elderGodTalkingTime { get; private set; }
    [Tunable("ElderGodBigBoss")] public static int elderGodBigBoss { get; private set; }

    /// <summary>The ancient battlefield: kills in all and without a death that are achievements, and the prize of its king.</summary>
    [Tunable("ElderBattleTarget")] public static List<int> ancientGrandTotalAchievements { get; private set; } = [];
    [Tunable("ElderBattleTarget", 2)] public static List<int> ancientContinueKillAchievements { get; private set; } = [];
    public static List<Item> ancientKingAwards { get; private set; } = [];
    [Tunable("ElderBattlefieldTopAward", Optional = true)] static void ReadKingsPrize(string cell) =>
        ancientKingAwards = Json<List<int[]>>(cell).ConvertAll(prize => new Item(prize[0], prize[1]));

    /// <summary>The demon jar: hints and dots from these levels on, and seconds without a touch until the next challenge begins.</summary>
    [Tunable("DemonJarFirstRemin")] public static int demonJarHintLevelLimit { get; private set; }
    [Tunable("DemonJarFirstRemin", 2)] public static int demonJarHintLineId { get; private set; }
    [Tunable("DemonJarRedPoint")] public static int demonJarRedPoint { get; private set; }
    [Tunable("DemonJarLevelLimit")] public static int demonJarLevelLimit { get; private set; }
    [Tunable("DemonJarAutoTime")] public static int demonJarAutoTime { get; private set; }

    [Tunable("RuneTowerSweepBuy")] public static int runeTowerSweepBuyTimes { get; private set; }
    [Tunable("RuneTowerSweepBuy", 2)] public static int runeTowerSweepBuyPrice { get; private set; }
    /// <summary>Dungeons that take money instead of tickets.</summary>
    [Tunable("FBEnterTickeyAuto")] public static List<int> dungeonCanUseMoneyIds { get; private set; } = [];
    /// <summary>Maps on which the automatic fight keeps the great skill back.</summary>
    [Tunable("XpNoUseDungeon")] public static List<int> NoXpDungeons { get; private set; } = [];

    /// <summary>Seconds until the dead are taken back into the fight, by map.</summary>
    [Tunable("DuplicatesRebornTime", 2)] public static Dictionary<int, int> dungeonRebornClientTimes { get; private set; } = [];
    /// <summary>Maps on which the hero fights on by himself after that.</summary>
    [Tunable("RebornAutoFightDungeon")] public static List<int> RebornAutoFightMapID { get; private set; } = [];

    /// <summary>Maps that send no word of revived bosses: of the world, at home, elder gods, the demon jar, the cross-server.</summary>
    [Tunable("NoRebornRemindMap")] public static List<int> worldBossNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 2)] public static List<int> bossHomeNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 3)] public static List<int> elderGodNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 4)] public static List<int> demonJarNoRebornRemindMaps { get; private set; } = [];
    [Tunable("NoRebornRemindMap", 5)] public static List<int> dogzNoRebornRemindMaps { get; private set; } = [];

    /// <summary>Thanks for help, by boss and by dungeon.</summary>
    [Tunable("AssistAward")] public static Dictionary<int, List<int>> BossAssistAward { get; private set; } = [];
    [Tunable("AssistAward", 2)] public static Dictionary<int, List<int>> FBAssistAward { get; private set; } = [];

    /// <summary>Helpers whom the client plays: by level, their realm; by job and level, what they wear.</summary>
    [Tunable("SGZCRobotRealm", Values = 2)] public static Dictionary<int, int> SgzcRealm { get; private set; } = [];
    public static Dictionary<int, Dictionary<int, GA_NpcFightSgzcZZ.EquipRandomInfo>> SgzzRobotEquipDict { get; } = [];
    [Tunable("SGZCHelpBattleEquip")] static void ReadHelpersEquipment(string job1, string job2, string job3)
    {
        foreach (var (number, cell) in new[] { job1, job2, job3 }.Index())
            if (cell != "") SgzzRobotEquipDict[number + 1] = Json<List<JToken>>(cell).ToDictionary(level => (int)level["LV"]!, level => Outfit(level["Equips"]!));
    }

    static GA_NpcFightSgzcZZ.EquipRandomInfo Outfit(JToken equips)
    {
        var pieces = (int[][])TunableReader.FromJson(typeof(int[][]), equips);
        return new()
        {
            randClothesItemIDs = pieces[0], randWeaponItemIDs = pieces[1], randSecondaryItemIDs = pieces[2],
            randWingItemIDs = pieces[3], godWeaponIDs = pieces[4],
        };
    }

    /// <summary>Teams: seconds to say that one is ready, and until the search for others gives up.</summary>
    [Tunable("TeamReadyTime")] public static int teamReadyTime { get; private set; }
    [Tunable("TeamMatchingTimeOut")] public static int teamMatchingTimeOut { get; private set; }
    /// <summary>Calls to the whole world: {"target":[level limits]}, and how many may come.</summary>
    [Tunable("TeamWorldCall")] public static string teamWorldCall { get; private set; } = "";
    [Tunable("TeamWorldCall", 2)] public static int teamWorldCallInviteCount { get; private set; }

    /// <summary>The day of the server on which duels with other servers begin.</summary>
    [Tunable("CrossRealmCfg")] public static int crossServerOneVsOneOpenDay { get; private set; }
}
