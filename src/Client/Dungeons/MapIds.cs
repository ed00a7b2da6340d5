/// <summary>Ids of maps that the code must know: open maps and dungeons. The tables Map and Dungeon describe them.</summary>
public static class MapIds
{
    public const int Village = 10010, BambooPass = 10020, LanternMarsh = 10030, RedTerraces = 10040, SaltRoad = 10050, WhiteEar = 10060;

    /// <summary>Maps that the client simulates for one hero.</summary>
    public const int DuelClient = 1000, HazyDemonKingClient = 2000, HazyHerbField1Client = 3240, HazyHerbField2Client = 3250,
        TreasureDungeonClient = 4000, HazyPreciousDungeon = 31191,
        SoloDemonJar = 52020;

    /// <summary>Maps of the hazy region: the demon king's on this server and on the cross-server, and two herb fields on the cross-server.</summary>
    public const int HazyDemonKing = 22030, HazyDemonKingCrossServer = 32030, HazyHerbField1 = 32040, HazyHerbField2 = 32050;

    public const int HatHunt = 31040, FrogHunt = 31050, PotHunt = 31060, FairyLand = 31080, IceVein = 31140, GuardSky = 31170, WindsMeet = 31180;
    public const int KylinHalls = 31190, GuardDungeon = 31250, HazyIncident = 31280, SoulsDungeon = 31340, TreasureHall = 41110, NuwaTower = 51010;
    public const int Trial = 60010, RuneTower = 31130, SkyTower = 31370, RealmFight = 31110;

    /// <summary>Dungeons with bosses.</summary>
    public const int DemonGround = 31020, NarrowGround = 31030, ElderGods = 31150, MountBoss = 31200, PersonalBoss = 31240, AllianceBoss = 31260;
    public const int BossHome = 31270, SablecrestBoss = 31380, CrossServerBoss = 32020, DemonJar = 52010;

    /// <summary>Battles between many players, and maps of the guild.</summary>
    public const int Duel = 32010, HeavenBattle = 31010, OldBattlefield = 31160, GuildBoss = 31210, GuildWar = 31220, GuildFeast = 31230;
}
