namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class UnionTaskModel : Model
{
    [StandIn("Social/Guild/Tasks")] public void RefreshlivenModel(HA316_tagMCFamilyActivityInfo record) { }
}
