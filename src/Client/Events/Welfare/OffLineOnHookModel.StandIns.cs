namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OffLineOnHookModel : Model
{
    [StandIn("Events/Welfare")] public void MCTJGInfo(HB409_tagMCTJGInfo record) { }
}
