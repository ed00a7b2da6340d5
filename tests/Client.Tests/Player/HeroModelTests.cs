using Client.Tests.Assets;
using Vexal.UI;

namespace Client.Tests.HeroData;

public class HeroModelTests
{
    static PlayerDatas Data => PlayerDatas.Instance;
    static string SkillBar => string.Join(' ', Data.skill.GetQuickSkills().Values.Select(skill => skill?.id.ToString() ?? "-"));

    static void Learn(int id, int old = 0) => Data.skill.OnRoleSkillChange(new() { NewSkillID = id, OldSkillID = old });

    [Fact]
    public void Skills_keep_their_places_on_the_skill_bar() => Fresh.Run(static () =>
    {
        FuncConfigConfig.Init(true);
        SkillConfig.Init(true);
        (Data.baseData.PlayerID, Data.baseData.Job) = (7, 1);
        Learn(12000);
        Assert.Empty(Data.skill.GetQuickSkills());
        QuickSetting.Instance.SetQuickSetting("");
        Assert.Equal("- - - - - - - -", SkillBar);

        Learn(12100);
        Learn(12000);
        Learn(12001, 12000);
        Learn(22000);
        Learn(190);
        Assert.Equal("12001 12100 - - - - - -", SkillBar);
        Assert.Null(Data.skill.GetSKillById(12000));
        Data.skill.SetQuickSkill(0, 12100);
        Data.skill.SetQuickSkill(5, 12001);
        Data.skill.SetQuickSkill(3, 12300);
        Assert.Equal("12100 - - - - 12001 - -", SkillBar);

        // After the next login the bar is the same, with each skill only once.
        var kept = Data.baseData.Setting;
        Data.skill.ClearSkillData();
        QuickSetting.Instance.BeforePlayerDataInitializeEvent();
        QuickSetting.Instance.SetQuickSetting(kept);
        Assert.Equal("12100 - - - - 12001 - -", SkillBar);
    });

    [Fact]
    public void Only_gains_of_power_are_announced() => Fresh.Run(static () =>
    {
        var model = new PlayerMainDate();
        var gains = new List<int>();
        model.customDisplayPower = () => { gains.Add(model.ProwNumAdd); return true; };
        foreach (int power in (int[])[5000, 5400, 5300, 5310]) model.PowerAdd(power);
        model.OnBeforePlayerDataInitialize();
        model.PowerAdd(9000);
        Assert.Equal([400, 10], gains);
    });

    const string ByPlayer = "PK_pemdu_318691", ByNpc = "GeRen_qorth_279029";

    static void WriteTable(string name, params string[] rows)
    {
        Store.WriteTable(name, rows);
        TableClass.Find(name)!.Init(true);
    }

    /// <summary>
    /// Whether the player can act, the seconds until a boss's victim is revived, and the seconds until the dungeon revives the hero.
    /// </summary>
    static string Die(ushort map, string notice, params List<object?> arguments)
    {
        var model = PlayerDeadModel.Instance;
        model.OnBeforePlayerDataInitialize();
        TimeDownMgr.Instance.Stop(TimeDownMgr.CoolTimeType.DuplicatesReborn);
        int told = 0;
        void Tell() => told++;
        model.playerDieEvent += Tell;
        Data.baseData.MapID = map;
        model.RefreshPlayerDieInfo(notice, arguments);
        model.PlayerDie(Data.PlayerId);
        model.playerDieEvent -= Tell;
        TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.DuplicatesReborn, out var wait);
        return $"{model.IsCanReborn} {(model.localBossState ? model.autoRebornTime : 0)} {wait?.duration ?? 0} {told}";
    }

    [Fact]
    public void Every_kind_of_death_has_its_way_to_revive() => Fresh.Run(static () =>
    {
        WriteTable("Map", "10010\tMeadow\t0\t0\t0", "31080\tRuins\t0\t0\t3", "31020\tPit\t0\t0\t3", "31090\tCave\t0\t0\t3", "31100\tLost\t0\t0\t3");
        WriteTable("Dungeon", "1\t31080\t0\t31080", "2\t31020\t0\t31020", "3\t31090\t0\t31090", "4\t31100\t0\t31100");
        WriteTable("DungeonOpenTime", "31080" + Cells(10, "0") + "\t1", "31090" + Cells(10, "0") + "\t0");
        WriteTable("WorldBoss", "301\t5");
        WriteTable("NPC", "301\t0\t\tGrey Wolf", "302\t0\t\tBoar");
        WriteTable("FuncConfig", "RebornArguments\t3|60|20|10\t", "DuplicatesRebornTime\t0_9|31020_5\t");
        Data.baseData.PlayerID = 7;

        Assert.Equal("True 0 0 1", Die(10010, ByPlayer, "Bo"));
        Assert.Equal("True 10 0 1", Die(10010, ByNpc, 301));
        Assert.Equal("True 0 0 1", Die(10010, ByNpc, 302));
        Assert.Equal("True 10 0 1", Die(31020, ByNpc, 301));
        Assert.Equal("True 0 9 1", Die(31080, ByNpc, 302));
        Assert.Equal("False 0 0 1", Die(31090, ByNpc, 302));
        Assert.Equal("False 0 0 0", Die(31100, ByNpc, 302));

        var model = PlayerDeadModel.Instance;
        Assert.Equal(("Boar", false), (model.killerName, model.isKillByPlayer));
        foreach (var (ago, left) in new[] { (70, 0f), (10, 50f), (-30, 60f) })
        {
            model.OnBeforePlayerDataInitialize();
            model.RefreshDeadModel(new() { DeadTime = (uint)(TimeUtility.ExactSeconds - ago) });
            Assert.InRange(model.deadCD, left - 1.5f, left);
        }

        // The next hero on this computer isn't dead.
        Die(31080, ByNpc, 302);
        GameNetSystem.Instance.LoginOut();
        Assert.False(TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.DuplicatesReborn, out _));

        static string Cells(int count, string cell) => string.Concat(Enumerable.Repeat("\t" + cell, count));
    });

    // The bag closes, because it would hide the effect.
    [Fact]
    public void The_emperors_seal_can_be_bought_and_used() => Fresh.Run(static () =>
    {
        const int seal = PlayerMainDate.EmperorSealItemId;
        using var player = Player.AtHome();
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Wallet>().Add(player.World.Heroes.Single(), Money.Copper, 900));
        GameNetSystem.Instance.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = seal, BuyCount = 1 });
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Item, seal) == 1, 5));
        MainScreenButton.OpenWindow("KnapSackWin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("KnapSackWin") && !WindowCenter.Instance.IsOpen<MainInterfaceWin>()));
        ItemOperateUtility.Instance.GotoUseItem(PackModel.Instance.GetItemsById(PackType.Item, seal)![0].guid);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_EmperorMark") is not null));
        Assert.False(WindowCenter.Instance.IsOpen("KnapSackWin"));
    });
}
