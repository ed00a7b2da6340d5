namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AchievementModel : Model
{
    /// <summary>A reward waits.</summary>
    [StandIn("Quests/Achievements")] public event Action<int>? achievementAwardableEvent { add { } remove { } }
    [StandIn("Quests/Achievements")] public bool GetAchievementIdByTypeCondition(int type, int[] condition, out List<int> ids) { ids = []; return false; }
    [StandIn("Quests/Achievements")] public void UpdateAchievementProgress(int id, int progress) { }
    [StandIn("Quests/Achievements")] public void UpdateSuccessBPRedpoint(int id, int type) { }
    [StandIn("Quests/Achievements")] public void UpdateAchievementCompleteState(int id, bool completed, bool completedBP) { }
}
