using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

public class LoginRewardTests
{
    const int LoginTask = 8001;

    [Fact]
    public void Completed_tasks_can_be_claimed() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        PackageRegedit.Init();
        var model = LoginRewardModel.Instance;
        TimeUtility.ServerNow = new(2024, 3, 7, 12, 0, 0);
        static void ReceiveWeek(string first, string last, ushort worldLevel) => TestClient.Receive(new HAA0C_tagMCActLoginAwardInfo
        {
            StartDate = first, EndtDate = last, IsDayReset = 1,
            DayInfoList =
            [
                .. Enumerable.Repeat(new HAA0C_tagMCActLoginAwardInfo.tagMCActLoginAwardDayInfo { TemplateList = [1, 2, 3], WorldLV = worldLevel }, 7),
            ],
            ActionInfo =
            [
                new() { TemplateID = 1, TotalTimes = 3, SingleTimes = 1, ItemInfo = "{\"300\":[[7,2,1]],\"100\":[[6,1,0]],\"10000\":[[8,1,0]]}" },
                new() { TemplateID = 2, TotalTimes = 10, SingleTimes = 5 }, new() { TemplateID = 3 },
            ],
        });
        ReceiveWeek("2024-03-04", "2024-03-10", 100);
        string With(params (int Day, int Task, int Done, int Taken)[] told)
        {
            TestClient.Receive(new HAA0D_tagMCActLoginAwardPlayerInfo
            {
                DayInfoList = [.. told.Select(static one => new HAA0D_tagMCActLoginAwardPlayerInfo.tagMCActLoginAwardDayPlayerInfo
                {
                    DayIndex = (uint)one.Day,
                    TaskList = [new() { TemplateID = (ushort)one.Task, CurTimes = (ushort)one.Done, GotTimes = (ushort)one.Taken }],
                })],
            });
            return $"{model.DayNow}: {string.Join(' ', model.RedPointDic.Values.Select(static point => point.state))}";
        }

        // It is the fourth day, and the server has sent the progress of two days.
        Assert.Equal("1: GetReward None", With((0, 1, 2, 1), (1, 2, 4, 0)));
        Assert.Equal("1: None GetReward", With((0, 1, 3, 3), (1, 2, 7, 1)));
        Assert.Equal("1: None None", With((1, 2, 10, 2), (1, 3, 5, 0)));
        Assert.Equal([new(7, 2, 1)], model.GetLoginrewardItemList(0, model.WeekPartyActionDic[1].ItemJson));
        Assert.Empty(model.GetLoginrewardItemList(0, "no list"));
        // The world level of a week holds until the next one begins.
        int[] GetGiftsAt(string first, string last, ushort worldLevel)
        {
            ReceiveWeek(first, last, worldLevel);
            return [.. model.GetTaskRewards(0, 1).Select(static item => item.id)];
        }
        Assert.Equal([[7], [6]], new[] { GetGiftsAt("2024-03-04", "2024-03-10", 50), GetGiftsAt("2024-03-11", "2024-03-17", 50) });
    });

    [Fact]
    public void The_server_counts_tasks_and_pays_them_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var days = world.Get<LoginReward>();
        int today = ((int)Clocks.Now.DayOfWeek + 6) % 7;
        string Told(int task) => world.Last<HAA0D_tagMCActLoginAwardPlayerInfo>()!.DayInfoList[today].TaskList.Where(one => one.TemplateID == task)
            .Select(static one => $"{one.CurTimes} {one.GotTimes}").SingleOrDefault() ?? "not today";
        string Take(int task, int day)
        {
            world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 22, DataEx = (uint)day, DataExStr = $"{task}" });
            return world.Last<HAA0D_tagMCActLoginAwardPlayerInfo>() is null ? "nothing" : Told(task);
        }
        world.Do(() => days.OnLogin(world.Hero));
        Assert.Equal("1 0", Told(LoginTask));
        Assert.Equal(["1 1", "nothing", "nothing"], [Take(LoginTask, today), Take(LoginTask, today), Take(LoginTask, today + 1)]);
        Assert.Equal(2, PracticeWorld.Features.Packs.Count(world.Hero, 3006));
    });
}
