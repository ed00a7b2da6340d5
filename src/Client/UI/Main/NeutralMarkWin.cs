namespace Vexal.UI;

/// <summary>Ground where everybody may be everybody's rival.</summary>
public partial class NeutralMarkWin : PlaceHintWin
{
    protected override string Place => Language.Get("NeutralMarkWin_Text");
}
