namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AchievementModel : Model
{
    /// <summary>A reward waits.</summary>
    [StandIn("achievements")] public event Action<int>? achievementAwardableEvent { add { } remove { } }
    [StandIn("daily")] public bool GetAchievementIdByTypeCondition(int type, int[] condition, out List<int> ids) { ids = []; return false; }
    [StandIn("daily")] public void UpdateAchievementProgress(int id, int progress) { }
    [StandIn("daily")] public void UpdateSuccessBPRedpoint(int id, int type) { }
    [StandIn("daily")] public void UpdateAchievementCompleteState(int id, bool completed, bool completedBP) { }
}
