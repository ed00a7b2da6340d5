namespace Vexal.UI;

/// <summary>Codes that a player types for a gift.</summary>
public partial class AwardExchangeModel : Model
{
    /// <summary>What a code has brought, by letter.</summary>
    [StandIn("Settings")] public void SetAwardExchangeModel(IReadOnlyList<MailItemModel>? items) { }
}
