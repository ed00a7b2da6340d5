namespace Vexal.UI;

/// <summary>What a realm gives.</summary>
[StandIn("realms")]
public partial class RealmPropertyCell : Component { public void Display(int realmLv, bool compare) { } }
