/// <summary>Treasures show their strength only when their dungeon is done.</summary>
public partial class CapacityDelayModel : Vexal.UI.Model;
