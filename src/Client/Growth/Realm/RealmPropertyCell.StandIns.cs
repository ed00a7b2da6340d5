namespace Vexal.UI;

/// <summary>What a realm gives.</summary>
[StandIn("Growth/Realm")]
public partial class RealmPropertyCell : Component { public void Display(int realmLv, bool compare) { } }
