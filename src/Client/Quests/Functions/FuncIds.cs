/// <summary>Ids of the game's functions that the code refers to. The table FuncOpenLV says when each unlocks.</summary>
public static class FuncIds
{
    public const int Strengthening = 1, Gems = 2, Pets = 6, Mounts = 8, Runes = 9, Realms = 12, Guilds = 15, GuildTasks = 16, GodWeapons = 20,
        WorldBoss = 21, PersonalBoss = 22, BossHome = 23, Titles = 24, Bounties = 34, Hunting = 40, ExpPrayer = 60, CopperPrayer = 61,
        WorldLevel = 71,
        Friends = 73, HeavenBattle = 74, Composing = 75, DemonJar = 76, Auction = 77, Daily = 78, Store = 79, RuneTower = 80,
        Welfare = 81, ExpertSkills = 82, IceVein = 83, KylinHalls = 85, Alchemy = 87, TrialDungeons = 88, Wings = 90, Training = 91,
        ElderGods = 92, TreasureHunt = 99, Chat = 102, Mysterious = 104, GuildWar = 111, Recharge = 113, SevenDays = 115,
        LevelInvestment = 118, MonthWeekInvestment = 119, VipInvestment = 120, RedPackets = 122, EquipDecompose = 123, EquipmentTreasures = 124,
        RankRace = 125, LoginAd = 129, TimeLimitGifts = 132, DivineBeasts = 138, FirstGuildWar = 142, Wheel = 144, Talents = 149, Assist = 151,
        Souls = 155, Arena = 157, SoulCompose = 158, Fashion = 160, CrossServerBoss = 162, SablecrestBoss = 163, SkyTower = 164,
        SablecrestSkills = 167,
        Stars = 172, Teleport = 176, RaisingSkills = 177, RuneHunt = 184, DailyGifts = 185, ExpertForms = 189,
        GreatBeasts = 230, Treasures = 231, Towers = 232, OldBattlefield = 243, NuwaTower = 244, DiceGame = 251,
        MountBoss = 252, AllianceBoss = 253, HazyRegion = 254;
}
