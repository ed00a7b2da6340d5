/// <summary>The hero's mounts.</summary>
public partial class MountModel : Vexal.UI.Model
{
    const int MountPlace = 5;

    /// <summary>The one that he rides or would ride, from what he wears; empty for none.</summary>
    public string _HorseIDNow => Vexal.UI.ModelCenter.Instance.GetModel<PackModel>().GetItemByIndex(PackType.Equip, MountPlace) is { } worn
        && HorseConfig.GetValues().Find(mount => mount.ItemID == worn.itemId) is { } mount ? $"{mount.HorseID}" : "";
    public bool HorseRidingBool { get; set; }
}
