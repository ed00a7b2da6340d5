namespace Vexal.UI;

/// <summary>The name of the map, after each journey.</summary>
public partial class MapNameHintWin : PlaceHintWin
{
    protected override string Place => MapConfig.Get((int)PlayerDatas.Instance.baseData.MapID)?.Name ?? "";
}
