/// <summary>The stores of the game.</summary>
public partial class StoreModel : Vexal.UI.Model
{
    /// <summary>Prices and limits depend on the hero's values.</summary>
    public void RefreshTCBPlayerData(H0418_tagObjInfoRefresh record) { }

    public override void Init() { }
    public override void UnInit() { }
}
