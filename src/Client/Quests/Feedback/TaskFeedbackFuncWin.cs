namespace Vexal.UI;

/// <summary>What helps the hero with a quest that asks too much of him.</summary>
[StandIn("help with quests")]
public partial class TaskFeedbackFuncWin
{
    public static event Action<int>? onSelectTask { add { } remove { } }
}
