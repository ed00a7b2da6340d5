namespace Vexal.UI;

public partial class EquipTrainModel
{
    [StandIn("training")] public void UpdateEquipTrainInfo(HA3BB_tagMCEquipPartXLAttrInfo record) { }

    /// <param name="position">Level and place.</param>
    [StandIn("training equipment")] public int GetTrainLevel(Int2 position) => 0;
    /// <summary>The values of the three attributes.</summary>
    [StandIn("training equipment")] public Int3 GetTrainedProperties(Int2 position) => default;
    [StandIn("training equipment")] public void SelectLevel(int level) { }
    [StandIn("training equipment")] public void SelectPlace(Int2 position) { }
}
