/// <summary>Maps on which treasures are won. Only used by scripts.</summary>
public class CapacityDelayModel : Vexal.UI.Model
{
    public readonly List<int> CounterpartMapList = [];
    public bool IsBeginPlay { get; set; }

    public override void Init() =>
        CounterpartMapList.AddRange(TreasureConfig.GetValues().Select(static row => row.MapId).Where(static map => map != 0).Distinct());
}
