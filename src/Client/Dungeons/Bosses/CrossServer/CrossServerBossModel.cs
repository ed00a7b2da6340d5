using Vexal.UI;

/// <summary>The bosses of the cross-server.</summary>
public partial class CrossServerBossModel : Model
{
    const int FieldBosses = 77000, OwnDot = 21302;

    public readonly Redpoint redpoint = new(FieldBosses, OwnDot);
}
