namespace Vexal.UI;

public partial class TaskModel
{
    /// <summary>The hero may go on with the main quest by himself, after so many seconds.</summary>
    [StandIn("quests that go on by themselves")] public bool IsTaskMove() => false;
    [StandIn("quests that go on by themselves")] public int TaskAutoTime => 10;
    /// <summary>Nobody is talking.</summary>
    [StandIn("talks of quests")]
    public bool IsOPenAutoResolve() => !WindowCenter.Instance.IsOpen("TaskBoxBGMWin") && !WindowCenter.Instance.IsOpen("DefaultDialogueBoxWin")
        && !WindowCenter.Instance.IsOpen("DialogueDuidanceWin");

    [StandIn("tasks")] public void RunTaskAwarInfo(HA708_tagMCRunTaskAwardInfo record) { }
}
