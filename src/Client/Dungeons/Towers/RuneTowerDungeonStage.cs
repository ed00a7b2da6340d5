using Vexal.UI;

/// <summary>A tower of words. Each has its own weather, and its stones stand around.</summary>
public class RuneTowerDungeonStage : TowerStage
{
    protected override string HintWindow => nameof(RuneTowerDungeonHintWin);
    protected override (int Height, int Lamps) Look =>
        RuneTowerFloorConfig.Get(RuneTowerModel.Instance.currentFloor) is { } floor ? (floor.TowerId - 1, floor.FloorIndex - 1) : default;

    /// <summary>The first one is called as soon as the server has the hero on its map.</summary>
    protected override void CallFloor() => RuneTowerModel.Instance.RequestSetDungeonAction();

    protected override void ShowHeight()
    {
        base.ShowHeight();
        if (Part("Runes") is { } stones) stones.Active = true;
    }
}
