using Code = PlayerDataType;

namespace Client.Tests.HeroData;

public class RefreshTests
{
    const uint Ann = 7;

    static PlayerDatas Data => PlayerDatas.Instance;

    static void Login(uint id = Ann, ServerType from = ServerType.Main, ushort map = 10010, uint crossFlag = 0) => Data.InitPlayerData(new()
    {
        socketType = from, PlayerID = id, PlayerName = "Ann\0\0", LV = 3, MapID = map, HP = 900, Silver = 5, ExAttr6 = 2, ExAttr5 = crossFlag,
        AttackMode = 1,
    });

    static void Refresh(Code code, uint value, ServerType from = ServerType.Main) =>
        Data.RefreshPlayerData(new H0418_tagObjInfoRefresh { socketType = from, ObjID = Data.PlayerId, RefreshType = (byte)code, Value = value });

    static void RefreshList(ServerType from, params (Code Code, uint Value)[] values) => Data.RefreshPlayerData(new HA709_tagObjInfoListRefresh
    {
        socketType = from, ObjID = Ann,
        RefreshType = [.. values.Select(one => new HA709_tagObjInfoListRefresh.tagRefreshType { RefreshType = (byte)one.Code, Value = one.Value })],
    });

    /// <summary>Logs all events that listeners receive, in order.</summary>
    static List<string> LogEvents()
    {
        var heard = new List<string>();
        Data.attributePromoteEvent += (code, rise) => heard.Add($"{code}+{rise}");
        Data.spNewGetEvent += points => heard.Add($"points+{points}");
        Data.playerDataRefreshEvent += code => heard.Add($"{code}={Data.GetPlayerDataByType(code)}");
        Data.playerDataUpdateEvent += () => heard.Add(".");
        return heard;
    }

    [Fact]
    public void Listeners_are_notified_after_a_value_has_changed() => Fresh.Run(static () =>
    {
        Login();
        Assert.Equal(("Ann", 200000005ul, 900u, 10010),
            (Data.baseData.PlayerName, Data.baseData.allCopper, Data.baseData.HP, Data.baseData.mainServerMapIdRecord));
        var heard = LogEvents();
        Refresh(Code.MaxHP, 1000);
        Refresh(Code.MaxHP, 1200);
        Refresh(Code.MaxHP, 1000);
        Refresh(Code.ExAttr7, 10);
        Refresh(Code.ExAttr7, 50);
        Refresh(Code.ExAttr8, 1);
        Refresh(Code.Mate, 4);
        RefreshList(ServerType.Main);
        Assert.Equal("MaxHP+1000 MaxHP=1000 . MaxHP+200 MaxHP=1200 . MaxHP=1000 . ExAttr7=10 . points+40 ExAttr7=50 . points+100000000 ExAttr8=1 . Mate=4 . .", string.Join(' ', heard));
        Refresh(Code.LV, 5);
        Assert.Equal((2u, 5), (Data.changeLV, Data.baseData.LV));
        Refresh(Code.NameColor, 800);
        Refresh(Code.PosX, 65537);
        Assert.Equal((800, 1), (Data.extersion.AtkInterval, Data.baseData.PosX));
    });

    [Fact]
    public void Another_hero_starts_without_the_values_of_the_last() => Fresh.Run(static () =>
    {
        Login();
        Refresh(Code.MaxHP, 5000);
        Refresh(Code.FightPower, 900);
        Login();
        Assert.Equal((5000, 900u), (Data.extersion.MaxHP, Data.baseData.FightPoint));
        Login(Ann + 1);
        Assert.Equal((0, 0u, 0, 3), (Data.extersion.MaxHP, Data.baseData.FightPoint, Data.GetPlayerDataByType(Code.MaxHP), Data.baseData.LV));
    });

    [Fact]
    public void On_the_cross_server_fight_values_of_the_main_server_are_ignored() => Fresh.Run(static () =>
    {
        Login(crossFlag: 3);
        Login(from: ServerType.CrossSever, map: 32020);
        Assert.True(CrossServerUtility.IsCrossServerBoss());
        Assert.Equal((3, 10010), (Data.baseData.LV, Data.baseData.mainServerMapIdRecord));
        var heard = LogEvents();
        RefreshList(ServerType.Main, (Code.HP, 1), (Code.LuckValue, 3));
        RefreshList(ServerType.CrossSever, (Code.HP, 700));
        Refresh(Code.HP, 2);
        Assert.Equal("LuckValue=3 . HP=700 . HP=2 .", string.Join(' ', heard));
        Assert.Equal(700u, Data.baseData.HP);
        Data.FightRefreshPlayerHp(650);
        Assert.Equal(650u, Data.baseData.HP);

        GameNetSystem.Instance.crossServerConnected_Loigc = true;
        Refresh(Code.ExAttr5, 0);
        Assert.Equal((10010, false), (Data.baseData.MapID, GameNetSystem.Instance.crossServerConnected_Loigc));
    });

    sealed class OverflowingClock : ClockSource
    {
        public double Now = uint.MaxValue / 1000d - 1;
        public override double Real => Now;
    }

    [Fact]
    public void The_world_tick_survives_an_overflow_of_the_device_counter() => Fresh.Run(static () =>
    {
        var clock = new OverflowingClock();
        Clocks.Source = clock;
        Login();
        Assert.False(Data.IsTickVaild());
        Refresh(Code.Tick, 5000);
        clock.Now += 3;
        Assert.InRange(Data.GetWorldTick(), 7990u, 8010u);
    });

    [Theory]
    [InlineData(250000000, 10, 3, 0, 0, 50000010, 0)] [InlineData(100, 0, 0, 500, 0, 500, 0)] [InlineData(100, 0, 0, 0, 0, 0, 0)] [InlineData(400000000, 5, 3, 0, 0, 0, 0)]
    public void Damage_is_taken_from_both_parts_of_the_health_value(uint blow, ulong low, uint high, ulong syncedLow, uint syncedHigh, ulong leftLow,
        uint leftHigh)
    {
        var actor = new GActorInfo { Hp = low, HpEx = high, SyncServerHp = syncedLow, SyncServerHpEx = syncedHigh };
        actor.ReduceHp(blow);
        Assert.Equal((leftLow, leftHigh), (actor.Hp, actor.HpEx));
    }

    [Fact]
    public void Healing_never_exceeds_the_servers_value()
    {
        var actor = new GActorInfo { Hp = 99999990, SyncServerHp = 15, SyncServerHpEx = 1 };
        actor.IncreaseHp(30);
        Assert.Equal((15ul, 1u), (actor.Hp, actor.HpEx));
        actor.ResetHp(-1, -1, 1000, -1);
        Assert.Equal((15ul, 1000ul), (actor.Hp, actor.MaxHp));
    }

    [Fact]
    public void Windows_read_money_properties_and_names() => Fresh.Run(static () =>
    {
        foreach (var table in (string[])["FuncConfig", "PlayerLV", "PlayerProperty", "FightPowerParam", "Item", "OccupationName", "Realm"])
            TableClass.Find(table)!.Init(true);
        Login();
        Refresh(Code.Gold, 70);
        Refresh(Code.FBHelpPoint, 12);
        Refresh(Code.CDBPlayerRefresh_SoulCore, 3);
        Assert.Equal([70, 0, 200000005, 12, 3, 0], new[] { 1, 2, 3, 17, 30, 99 }.Select(UIHelper.GetMoneyCnt));
        Refresh(Code.DEF, 44);
        Assert.Equal(44, UIHelper.GetPropertyValue(PropertyType.DEF));

        // Minimum and maximum attack both count. Percentages are weighted by the hero's level.
        Assert.Equal((0, 400), (UIHelper.GetFightPower([]), UIHelper.GetFightPower(new() { [7] = 100 })));
        int crit = FightPowerParamConfig.Get(3)!.SuperHitRate;
        Assert.Equal(crit, UIHelper.GetFightPowerParmByAttrId(12));
        Assert.Equal(400 + crit, UIHelper.GetFightPower(new() { [7] = 100, [12] = 100, [999] = 5 }));

        Assert.Equal(("Revival Charm", 4, ""), (UIHelper.GetItemName(2107), UIHelper.GetItemColor(2107), UIHelper.GetItemName(1)));
        Assert.Equal(("<color=#66ff00>Rooted Heart</color>", ""), (UIHelper.GetRealmName(4), UIHelper.GetRealmName(0)));
        Assert.Equal("12.3%", PlayerPropertyConfig.GetValueDescription(12, 1234));
        Assert.Equal(["Health +30", "Attack +1.23 for each level", "Critical chance +2.5%", ""],
            new Int2[] { new(6, 30), new(52, 12345), new(12, 250), new(999, 1) }.Select(PlayerPropertyConfig.GetFullDescription));
        Assert.Equal((80, 0, "Mage"),
            (PlayerLVConfig.GetExpByPlayerLv(1), PlayerLVConfig.GetExpByPlayerLv(201), OccupationNameConfig.GetOccupationName(2)));
    });
}
