using Client.Tests.Dungeons;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>The hero's guild is in the league, and the clock is set to a time at which the window has something to show.</summary>
abstract class LeagueShow : WindowShow
{
    protected const int OwnGuildId = 501, LeaderId = 9401;

    protected static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    protected virtual DateTime? Now => null;

    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            var (guilds, hero) = (Player.World.Get<Guilds>(), Player.World.Heroes.First());
            if (guilds.GetGuild(hero) is null) guilds.AddHero(hero, guilds.All[0], GuildData.Leader);
            guilds.GetGuild(hero)!.Level = 4;
        });
        Assert.True(Player.Sees(static () => PlayerDatas.Instance.fairyData is { HasFairy: true, mine: not null }));
        var before = TimeUtility.ServerNow - Clocks.Now;
        if (Now is { } now) Set(now);
        Prepare();
        base.Open(window);
        WindowCenter.Instance.windowAfterCloseEvent += RestoreClock;

        void RestoreClock(Window closed)
        {
            if (closed.Name != window) return;
            WindowCenter.Instance.windowAfterCloseEvent -= RestoreClock;
            if (Now is not null) Set(Clocks.Now + before);
        }
    }

    static void Set(DateTime now) => TimeUtility.OnRefreshServerTime(new()
    {
        socketType = ServerType.Main, Year = (ushort)now.Year, Month = (byte)now.Month, Day = (byte)now.Day, Hour = (byte)now.Hour,
        Minute = (byte)now.Minute, Second = (byte)now.Second,
    });

    protected virtual void Prepare() { }

    protected static void ReceiveChampion(int guild, int leader, int run) => PackageRegedit.Distribute(new HA003_tagUniversalGameRecInfo
    {
        Type = 69, UniversalGameRec =
        [new() { StrValue1 = "House of the Heron", StrValue2 = "", StrValue3 = "", Value1 = (uint)guild, Value2 = (uint)leader, Value3 = (uint)run, Value4 = 1,
            Value5 = 2 }],
    });

    internal static void ReceiveRanking(byte won = 0)
    {
        string[] names = ["Mei of the Ferry", "House of Cards", "Old Tanuki Bao", "Third Cup of Tea", "Salt Sparrow", "Paper Boat", "Moss",
            "Late Again"];
        var hero = PlayerDatas.Instance.baseData;
        PackageRegedit.Distribute(new HB210_tagMCFamilyWarBillboard
        {
            GroupID = 5, WinFaction = won, TotalFightTime = (ushort)(won > 0 ? 341 : 0),
            FBBillboardPlayer = [.. names.Append(hero.PlayerName).Select((name, i) => new HB210_tagMCFamilyWarBillboard.tagMCFamilyWarPlayer
            {
                PlayerID = i == names.Length ? hero.PlayerID : 9500 + (uint)i, PlayerName = name, Faction = (byte)(2 - i % 2),
                CrystalCount = (byte)(5 - i / 2), KillPlayerCount = (byte)(8 - i),
                RandBuffCount = (byte)(i % 3), FightTime = 341, Point = (uint)(340 - i * 31),
            })],
        });
    }
}

sealed class FairyLeagueWinShow : LeagueShow
{
    protected override DateTime? Now => new(2027, 1, 23, 20, 47, 0);

    public override void Ready() => PackageRegedit.Distribute(new HA003_tagUniversalGameRecInfo
    {
        Type = 68,
        UniversalGameRec = [.. new (string, string)[] { ("House of the Heron", "The Hundred Mouths"), ("Salt and Wind", "Marshmallowmen"),
            ("Nine Umbrellas", "Quiet Please"), ("The Lower Step", "") }
            .Select(static (pair, i) => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
            {
                StrValue1 = pair.Item1, StrValue2 = pair.Item2, StrValue3 = "[]", Value1 = (uint)(5 - i / 2), Value2 = 1, Value3 = (uint)(701 + i),
                Value4 = i == 3 ? 0 : i == 1 ? OwnGuildId : (uint)(711 + i), Value5 = i == 2 ? 703u : 0,
            })],
    });
}

sealed class FairyLeagueRankRewardWinShow : LeagueShow;
sealed class KingTempleWinShow : LeagueShow { protected override void Prepare() => ReceiveChampion(701, LeaderId, 3); }
sealed class KingFairyRewardWinShow : LeagueShow { protected override void Prepare() =>
    ReceiveChampion(OwnGuildId, (int)PlayerDatas.Instance.PlayerId, 3); }
sealed class KingFairyAllotWinShow : LeagueShow { protected override void Prepare() =>
    ReceiveChampion(OwnGuildId, (int)PlayerDatas.Instance.PlayerId, 3); }
sealed class WinningStreakWinShow : LeagueShow { protected override void Prepare() => ReceiveChampion(701, LeaderId, 3); }
sealed class FairyLeagueNoticeWinShow : LeagueShow;
sealed class FairyLeagueGuideSelectWinShow : LeagueShow;

/// <summary>The hero is in the guild battle, on the blue side.</summary>
abstract class GuildWarShow : InsideShow
{
    protected override int Map => MapIds.GuildWar;

    protected override void Prepare()
    {
        PlayerDatas.Instance.baseData.faction = 2;
        PlayerDatas.Instance.hero!.SetFairyLeagueHeadUp(true);
        LeagueShow.ReceiveRanking();
        Stand("""{"lineID":0,"step":1,"familyWar_Crystal":{"1":[30909001,30909004],"2":[30909003,30909005]},"familyWar_CrystalAtk":[30909003],"familyWar_Buff":[{"PosIndex":1,"NPCID":15011,"Atk":0},{"PosIndex":4,"NPCID":15013,"Atk":0}],"familyWar_HelpInfo":[{"ResPoint":1240,"MemCount":8,"BuffResPoint":300,"BuffResPointPer":0,"BuffAttrLV":1},{"ResPoint":1405,"MemCount":8,"BuffResPoint":0,"BuffResPointPer":2500,"BuffAttrLV":0}],"familyWar_Enter":{"WinCount":[3,0],"IsFinalMatch":1}}""");
    }
}

sealed class DungeonFairyLeagueMissionWinShow : GuildWarShow
{
    public override void Ready() => WindowCenter.Instance.Open("DungeonFightWin");
}

sealed class FairyLeagueMapWinShow : GuildWarShow
{
    /// <summary>For pictures the ground is drawn in the background. The marks appear with it.</summary>
    public override void Ready()
    {
        if (WindowHost.Current is null) return;
        Player.Sees(static () => WindowCenter.Instance.Get<FairyLeagueMapWin>()!.Owner.FindBelow<LocalMapTag>() is not null, 60);
    }
}

sealed class FairyLeagueDungeonSettleWinShow : GuildWarShow { protected override void Prepare() { base.Prepare(); LeagueShow.ReceiveRanking(won: 2); } }

/// <summary>The guild eats together, and its quiz begins soon.</summary>
sealed class DungeonFairyFeastHintWinShow : LeagueShow { protected override DateTime? Now => new(2027, 1, 19, 20, 31, 0); }

/// <summary>The clock is set to an evening of the heaven battle.</summary>
sealed class HeavenBattleWinShow : LeagueShow
{
    protected override DateTime? Now => new(2027, 1, 19, 20, 47, 0);

    public override void Ready()
    {
        PackageRegedit.Distribute(new HAC03_tagGCXMZZSelfInfo { Faction = 1, Score = 36, WinCnt = 3, WinCntAwardRecord = 1, BetRecord = "{}" });
        PackageRegedit.Distribute(
            new HAC02_tagGCXMZZInfo { StageRecord = "{}", Score1 = 1240, Score2 = 1185, TopScore = 84, TopName = "Lan the Quick" });
        PackageRegedit.Distribute(new HA003_tagUniversalGameRecInfo
    {
        Type = 0,
        UniversalGameRec = [.. new (string, string)[] { ("Banks_Won", "Reed|Miss Nine|Left Bank"), ("Banks_Row", "Salt Sparrow|4"),
            ("Banks_Ended", "Pepper|Salt Sparrow"), ("Banks_Won", "Old Tan|Quiet Ming|Right Bank") }
            .Select(static one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec { StrValue1 = one.Item1, StrValue2 = "",
            StrValue3 = one.Item2 })],
        });
    }
}

sealed class XMZZMissionDetailsWinShow : InsideShow
{
    protected override int Map => MapIds.HeavenBattle;
    protected override void Prepare() => Stand("""{"lineID":0,"step":2,"winCnt":2}""");
}
