namespace Vexal.UI;

/// <summary>Warns the player that players may attack each other in this area.</summary>
public partial class NeutralMarkWin : PlaceHintWin
{
    protected override string HintText => Language.Get("NeutralMarkWin_Text");
}
