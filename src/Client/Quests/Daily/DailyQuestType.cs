/// <summary>Ids of daily activities, which are rows of the table DailyQuest. Only those that the code refers to are listed.</summary>
public static class DailyQuestType
{
    public const int Bounty = 1, IceCrystal = 2, FairyFeast = 3, BlastStove = 4, Kirin = 5, FairyLand = 6, GuardSky = 7, Demon = 8, Trial = 9,
        AncientBattleGround = 10, Nuwa = 11, WyTaiChi = 12, FairyLeague = 13, HeavenBattle = 14, Prayer = 15, WorldBoss = 16, DemonJar = 17,
        GuildTask = 18, RuneTowerSweep = 19, RuneTower = 21, BossHome = 24, PersonalBoss = 25, ElderGods = 26, FairyGrabBoss = 27,
        KillMonster = 28, DungeonAssist = 29, GatherSoul = 30, CrossServerPk = 31, AllianceBoss = 32, RidingPetActivity = 34, HazyRegion = 35,
        SkyTower = 36, Auction = 37, SablecrestBoss = 38, CrossServerBoss = 39, FairyChuanGong = 40, ActivityPlace = 41;
}
