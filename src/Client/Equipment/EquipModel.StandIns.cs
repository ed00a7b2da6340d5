// What messages bring and nobody keeps yet.
public partial class EquipModel
{
    [StandIn("equipment")] public void UpdatePack(HA3B2_tagMCEquipPartSuiteActivateInfo record) { }
}
