using System.Reflection;
using Vexal.UI;

namespace Client.Tests.UI;

public abstract class StillWin : Window;
public class GardenWin : StillWin;
public class PondWin : StillWin;
public class BridgeWin : StillWin;
public class TowerTopWin : StillWin;

public class JumpTests
{
    static readonly HeadlessHost host = new();
    static WindowCenter Center => WindowCenter.Instance;
    static WindowJumpMgr Jumps => WindowJumpMgr.Instance;
    static string Open => string.Join(' ', Center.GetAll().Where(name => Center.Get(name) is StillWin { IsShown: true }).Select(name => name[..^3]));

    static void Start()
    {
        ClassNames.Add(typeof(GardenWin).Assembly);
        foreach (var table in new[] { "WindowSearch", "SysInfo", "Language" }) TableClass.Find(table)!.Init(true);
        Center.Open<GardenWin>(true);
        Center.Open<PondWin>(true);
        host.Run(2);
        JumpWindows.targets[JumpUIType.RoleFunc1] = (nameof(BridgeWin), null);
        JumpWindows.targets[JumpUIType.RoleFunc2] = (nameof(TowerTopWin), null);
    }

    static string StateAfter(Action act)
    {
        act();
        host.Run(2);
        return $"{Jumps.jumpPhase}: {Open}";
    }

    static void JumpTo(JumpUIType where, int type)
    {
        WindowSearchConfig.Get((int)where)!.Type = type;
        Jumps.WindowJumpTo(where);
    }

    [Fact]
    public void Closing_the_target_window_reopens_the_last_ones_step_by_step() => Fresh.Run(static () =>
    {
        Start();
        Assert.Equal("1: Bridge", StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 1)));
        Assert.Equal("2: TowerTop", StateAfter(() => JumpTo(JumpUIType.RoleFunc2, 4)));
        Assert.Equal(1, Center.Get<TowerTopWin>()!.functionOrder);
        // A jump to a window that is open already, or one that fails, doesn't change the way back.
        WindowSearchConfig.Get((int)JumpUIType.RoleFunc2)!.TABID = 3;
        Assert.Equal("2: TowerTop", StateAfter(() => JumpTo(JumpUIType.RoleFunc2, 3)));
        Assert.Equal(3, Center.Get<TowerTopWin>()!.functionOrder);
        Assert.Equal("2: TowerTop", StateAfter(() => Jumps.WindowJumpTo((JumpUIType)55555)));
        Assert.Equal("2: TowerTop", StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 9)));
        Assert.Equal("1: Bridge", StateAfter(Center.Close<TowerTopWin>));
        Assert.Equal("0: Garden Pond", StateAfter(Center.Close<BridgeWin>));
    });

    // An item's details, opened long ago for the first time, may be above a dialog that is new.
    [Fact]
    public void Reopened_windows_cover_each_other_as_before() => Fresh.Run(static () =>
    {
        Start();
        StateAfter(Center.Close<GardenWin>);
        StateAfter(static () => Center.Open<GardenWin>());
        StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 1));
        Assert.Equal("0: Garden Pond", StateAfter(Center.Close<BridgeWin>));
        Assert.True(Center.Get<GardenWin>()!.At.Order > Center.Get<PondWin>()!.At.Order);
    });

    [Fact]
    public void Each_step_of_a_jump_ends_as_its_table_row_says() => Fresh.Run(static () =>
    {
        Start();
        Center.Get<PondWin>()!.windowInfo.windowType = WindowType.Base;
        Assert.Equal("1: Garden Pond Bridge", StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 5)));
        Assert.Equal("2: TowerTop", StateAfter(() => JumpTo(JumpUIType.RoleFunc2, 1)));
        Assert.Equal("1: Garden Pond Bridge", StateAfter(Center.Close<TowerTopWin>));
        Assert.Equal("0: Garden Pond", StateAfter(Center.Close<BridgeWin>));

        Assert.Equal("1: Bridge", StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 1)));
        Assert.Equal("2: TowerTop", StateAfter(() => JumpTo(JumpUIType.RoleFunc2, 2)));
        Assert.Equal("0: Pond", StateAfter(Center.Close<TowerTopWin>));

        Assert.Equal("1: Bridge", StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 3)));
        Assert.Equal("0: ", StateAfter(Center.Close<BridgeWin>));
    });

    // A question above the hero's page may lead to another tab of the same page.
    [Fact]
    public void An_open_target_window_stays_open() => Fresh.Run(static () =>
    {
        Start();
        JumpWindows.targets[JumpUIType.RoleFunc1] = (nameof(GardenWin), null);
        Assert.Equal("0: Garden", StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 1)));
    });

    [Fact]
    public void Jumps_are_forgotten_when_the_map_changes() => Fresh.Run(static () =>
    {
        Start();
        StateAfter(() => JumpTo(JumpUIType.RoleFunc1, 1));
        Jumps.ClearJumpData();
        Assert.Equal("0: ", StateAfter(Center.Close<BridgeWin>));
        StateAfter(() => Jumps.WindowJumpToEx(nameof(BridgeWin), 1, 0, 2, true));
        Assert.Equal(2, Center.Get<BridgeWin>()!.functionOrder);
        StageLoad.Instance.BroadcastStageLoadStartEvent(10010);
        Assert.False(Jumps.IsJumpState);
    });

    /// <summary>No button, tab or jump may name a window that does not exist.</summary>
    [Fact]
    public void Every_window_that_data_names_exists() => Fresh.Run(static () =>
    {
        var frames = WindowConfig.Get().windows;
        var doors = AssetFolder.FindFiles("ui", ".xml").SelectMany(static file => AssetFolder.ReadXml(file).Descendants())
            .Select(static element => (string?)element.Attribute("opens"));
        var named = doors.Concat(frames.SelectMany(static frame => frame.orderTables).Select(static tab => tab.window))
            .Concat(JumpWindows.targets.Values.Select(static target => target.Window));
        Faults.AssertNone(named.OfType<string>().Except(Layouts.Names).Except(frames.Select(static frame => frame.parent))
            .Select(static window => $"There is no window {window}"));
    });

    /// <summary>The player reads the reason, and the open windows stay.</summary>
    [Fact]
    public void A_jump_that_is_not_possible_shows_the_reason() => Fresh.Run(static () =>
    {
        Start();
        string Told(JumpUIType where) { Jumps.WindowJumpTo(where); return ServerTipDetails.RequireNormalHint()?.message ?? ""; }
        foreach (var where in (JumpUIType[])[JumpUIType.UnionHall, JumpUIType.ExchangeActiveToken])
            Assert.Equal(SysInfoConfig.Get("DailyQuestwinUnionLimit")!.richText, Told(where));
        VersionConfig.Get().isBanShu = true;
        Assert.Equal(SysInfoConfig.Get("FuncNoOpen_VIP")!.richText, Told(JumpUIType.VIP12));
        // A page of the smithy that opens later than the first one.
        Jumps.WindowJumpTo(JumpUIType.StrengthFunc3);
        JumpWindows.targets[JumpUIType.SablecrestTowerRank289] = (nameof(BridgeWin), null);
        WindowSearchConfig.Get((int)JumpUIType.SablecrestTowerRank289)!.SelectActive = "five";
        Assert.Equal("", Told(JumpUIType.SablecrestTowerRank289));
        Assert.Equal("0: Garden Pond", StateAfter(static () => { }));
        WindowSearchConfig.Get((int)JumpUIType.SablecrestTowerRank289)!.SelectActive = "5";
        Assert.Equal("1: Bridge", StateAfter(static () => Jumps.WindowJumpTo(JumpUIType.SablecrestTowerRank289)));
        Assert.Equal(5, RankModel.Instance.jumpRankType);
    });

    [Theory]
    [InlineData(JumpUIType.WorldChat, "", "ChatWin", ChatInfoType.World)]
    [InlineData(JumpUIType.UnionChat1, "4", "SocialWin", ChatInfoType.Team)]
    [InlineData(JumpUIType.UnionChat1, "2", "ChatWin", ChatInfoType.World)]
    [InlineData(JumpUIType.UnionChat2, "7", "SocialWin", ChatInfoType.Fairy)]
    public void A_jump_to_the_chat_opens_its_channel(JumpUIType where, string argument, string window, ChatInfoType channel)
    {
        var jump = new Jump(where, new() { SelectActive = argument });
        new ChatJump().Prepare(jump);
        Assert.Equal((window, channel), (jump.Window, ChatCtrl.Inst.presentChatType));
    }

    [Fact]
    public void Every_jump_has_its_table_row()
    {
        var rows = AssetFolder.ReadLines("config/WindowSearch.txt").Skip(2).Select(line => line.Split('\t')[0]);
        Assert.Equal(Enum.GetValues<JumpUIType>().Except([JumpUIType.None]).Select(jump => $"{(int)jump}"), rows);
    }
}
