using Vexal.UI;

namespace Client.Tests.Quests;

public class QuestRecordTests
{
    [Fact]
    public void Quests_follow_the_servers_records() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        var texts = new List<string>();
        TaskModel.Event_TaskToAdd += (id, state, step) => texts.Add($"+{id}:{state}:{step}");
        TaskModel.Event_TaskRefreshes += id => texts.Add($"={id}");
        TaskModel.Event_TaskToDelete += id => texts.Add($"-{id}");
        TaskModel.CardLevelChange += id => texts.Add($"level {id}");
        var tasks = TaskModel.Instance;
        foreach (byte state in (byte[])[0, 1, 2, 3]) PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = 1001, MissionState = state });
        foreach (uint value in (uint[])[0, 2, 1])
            PackageRegedit.Distribute(new H0820_tagMissionDict { MissionID = 1001, DictKey = "kaji", DictValue = value });
        Assert.Equal((3, "1", 1), (tasks.GetQuestState(1001), tasks._DicTaskInformation[1001]["kaji"], tasks.ReplaceDic[1001]["kaji"]));
        PackageRegedit.Distribute(new H0826_tagClearMissionDict { MissionID = 1001 });
        Assert.Equal((-1, false), (tasks.GetQuestState(1001), tasks._DicTaskInformation.ContainsKey(1001)));
        Assert.Equal("+1001:0:0 +1001:1:0 =1001 =1001 level 1001 -1001", string.Join(' ', texts));
    });
}
