namespace Vexal.UI;

/// <summary>How long the drops may be picked up.</summary>
public class DungeonPickUpItemCoolDownWin : DungeonTimeWindow
{
    protected override DateTime ReadEnd() => Model.GetCoolDownEndTime(DungeonCoolDownType.PickUpTime);
    protected override bool Concerns(DungeonCoolDownType type) => type == DungeonCoolDownType.PickUpTime;
    protected override string Write(int seconds) => seconds.ToString();
}
