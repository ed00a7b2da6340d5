namespace Vexal.UI;

/// <summary>
/// The background of a dungeon's goals. A click on it leads the hero to the next enemy of a goal, as a click on a quest does. He doesn't attack there
/// by himself.
/// </summary>
public class DungeonGoalPanel : Component, ITakesClick
{
    /// <summary>Distance from the enemy at which the hero stops.</summary>
    const float StopDistance = 6;

    void ITakesClick.OnClick(PointerEvent at)
    {
        // With auto-fight he is already on his way.
        if (PlayerDatas.Instance.hero is not { } hero || !hero.IsDungeon() || hero.aiHandler.IsAuto() || !UserInputHandler.IsMoveValid()) return;
        var away = hero.Pos - (FindTarget(hero.Pos)?.Pos ?? hero.Pos);
        if (away.Length() > StopDistance) MapTransferUtility.Instance.WalkTo(hero, hero.Pos - away * (1 - StopDistance / away.Length()));
    }

    static GActor? FindTarget(Vector3 from)
    {
        if (DungeonGoal.GetHint(PlayerDatas.Instance.baseData.MapID, DungeonModel.Instance.mission.lineID) is { } hint)
            foreach (var goal in DungeonGoal.GetGoals(hint, lastStays: true))
                if ((goal.Value == 0 || goal.Count < goal.Value) && GAMgr.Instance.GetCloserNPC(from, goal.Npc) is { } target) return target;
        return GAMgr.Instance.FindMonster(from);
    }
}
