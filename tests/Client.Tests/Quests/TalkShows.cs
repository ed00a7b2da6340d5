using Vexal.UI;

namespace Client.Tests.Quests;

/// <summary>Ash says her first text of a quest, below which its rewards are shown.</summary>
sealed class TaskBoxBGMWinShow : WindowShow
{
    const int Quest = 1037;

    public override void Open(string window)
    {
        var tasks = TaskModel.Instance;
        tasks.RefreshMissionState(Quest, 1, 0);
        tasks.EventTalk(new() { NPCID = 10413, Msg = new() { MsgLen = 1, Msg = $"t{Quest}_0" } });
        tasks._TaskNow = Quest;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>The first line of an adventure in the Mist.</summary>
sealed class HazyRegionDialogueWinShow : WindowShow
{
    public override void Open(string window)
    {
        HazyRegionModel.Instance.adventureDialogueId = 2;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open(window);
    }
}

sealed class DefaultDialogueBoxWinShow : WindowShow
{
    public override void Open(string window)
    {
        TaskModel.Instance.EventTalk(new() { NPCID = 10002, Msg = new() });
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open(window);
    }
}

sealed class DialogueDuidanceWinShow : WindowShow
{
    public override void Open(string window)
    {
        (DialogueDuidanceWin.storyMissionId, DialogueDuidanceWin.taskId) = (1, 1008);
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open(window);
    }
}

sealed class NormalDialogueWinShow : WindowShow
{
    public override void Open(string window)
    {
        NormalDialogueWin.customDialogueInfo = new()
        {
            npcId = 10002, speakTypes = [0], dialogues = ["Welcome_Text"], autoSeconds = 10, items = [new(2102, 30), new(2100, 1200)],
        };
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open(window);
    }
}

sealed class StoryHintWinShow : WindowShow
{
    public override void Open(string window)
    {
        var hint = StoryHintModel.Instance;
        (hint.name, hint.content, hint.duration) =
            ("Elder Wen", "When I was young one could stand at the gate on a still evening and hear both bells, ours and theirs.", 20);
        WindowCenter.Instance.Open(window);
    }
}
