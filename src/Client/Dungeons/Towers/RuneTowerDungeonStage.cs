using Vexal.UI;

/// <summary>Scene of the rune towers. Each tower has its own light and weather.</summary>
public class RuneTowerDungeonStage : TowerStage
{
    protected override string HintWindow => nameof(RuneTowerDungeonHintWin);
    protected override (int Height, int Lamps) Look =>
        RuneTowerFloorConfig.Get(RuneTowerModel.Instance.currentFloor) is { } floor ? (floor.TowerId - 1, floor.FloorIndex - 1) : default;

    /// <summary>For the first floor nothing is sent here. <see cref="RuneTowerModel.OnMapInitOk"/> does that.</summary>
    protected override void RequestBoss() => RuneTowerModel.Instance.RequestSetDungeonAction();

    protected override void UpdateLook()
    {
        base.UpdateLook();
        if (FindSceneObject("Runes") is { } runes) runes.Active = true;
    }
}
