namespace Vexal.UI;

/// <summary>The name of the map, after each journey; in a tower that of the floor.</summary>
public partial class MapNameHintWin : PlaceHintWin
{
    protected override string Place => PlayerDatas.Instance.baseData.MapID switch
    {
        MapIds.RuneTower => RuneTowerConfig.NameOfFloor(RuneTowerModel.Instance.currentFloor),
        MapIds.SkyTower => SkyTowerConfig.Get(SkyTowerModel.Instance.currentFloor)?.Title ?? "",
        _ => PlaceAndTime.Place,
    };
}
