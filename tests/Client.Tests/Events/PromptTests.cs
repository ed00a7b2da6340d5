using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Events;

public class PromptTests
{
    const int GuildFeastId = 3;

    [Fact]
    public void An_activity_is_announced_once_each_time_it_opens() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var (hero, prompts) = (PlayerDatas.Instance, ActivityModel.Instance);
        StageLoad.Instance.currentStage = new TreeObject("Stage").Add<DungeonStage>();
        (hero.baseData.LV, hero.baseData.MapID) = (60, 10010);
        var functions = FuncOpenLVConfig.GetValues().Select(row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState
        {
            FuncID = (byte)row.FuncId, State = 1,
        });
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [.. functions] });
        string At(int hour, int minute)
        {
            TimeUtility.ServerNow = new(2026, 1, 5, hour, minute, 0);
            prompts.CheckActivity();
            return string.Join(' ', prompts.activityNotifies);
        }

        Assert.Equal(["", ""], [At(20, 0), At(20, 31)]);
        TestClient.Receive(new H0F03_tagRoleFamilyInfo
        {
            FamilyID = 5, FamilyName = "Larks", FamilyLV = 3, MemberCount = 1, Member = [new() { PlayerID = TestClient.Ann, FamilyLV = 3 }],
        });
        Assert.Equal("3", At(20, 32));
        prompts.Release(GuildFeastId);
        Assert.Equal(["", "", ""], [At(20, 33), At(21, 16), At(20, 0)]);
        // It is the next evening. Inside a dungeon nothing is announced.
        Assert.Equal("3", At(20, 31));
        hero.baseData.MapID = MapIds.FairyLand;
        Assert.Equal("", At(20, 34));
    });

    /// <summary>Two activities have opened. The player closes the first card shortly before it would close itself.</summary>
    [Fact]
    public void The_next_card_is_visible_for_its_whole_time() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        var prompts = ActivityModel.Instance;
        prompts.activityNotifies.AddRange([GuildFeastId, GuildFeastId + 1]);
        prompts.Release(0);
        var card = UITestDriver.Find(nameof(ActivityNotifyBehaviour))!.Get<ActivityNotifyBehaviour>()!;
        card.SecondsShown = 50;
        prompts.Release(0);
        Assert.Equal(50, card.SecondsShown);
        prompts.Release(GuildFeastId);
        Assert.Equal(0, card.SecondsShown);
    });

    /// <summary>The bag is nearly full, so the hero dismantles equipment every few seconds. Other cards must get their turn.</summary>
    [Fact]
    public void The_time_of_a_card_about_dismantling_does_not_begin_again() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        uint experience = 0;
        void Dismantle()
        {
            PackModel.Instance.isAutoDecompose = true;
            PackModel.Instance.GetServerDecomposeSet(new() { LV = 1, Exp = ++experience });
        }
        Dismantle();
        var card = UITestDriver.Find(nameof(EquipDecomposeBehaviour))!.Get<EquipDecomposeBehaviour>()!;
        card.SecondsShown = 50;
        Dismantle();
        Assert.Equal((true, 50), (card.IsActive(), card.SecondsShown));
    });

    [Fact]
    public void Simulated_heroes_keep_their_names() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var names = ActivityModel.Instance;
        int all = AncientRobotNameConfig.GetValues().Count;
        var given = Enumerable.Range(0, all).Select(one => names.GetAncientRobotName(one, 1)).ToList();
        Assert.Equal(all, given.Distinct().Count());
        Assert.Equal(given, Enumerable.Range(0, all).Select(one => names.GetAncientRobotName(one, 1)));
    });
}
