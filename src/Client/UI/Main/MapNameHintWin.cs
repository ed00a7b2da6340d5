namespace Vexal.UI;

/// <summary>The name of the map, after each journey; in a tower that of the floor.</summary>
public partial class MapNameHintWin : PlaceHintWin
{
    protected override string Place => PlayerDatas.Instance.baseData.MapID switch
    {
        MapIds.RuneTower => RuneTowerConfig.NameOfFloor(ModelCenter.Instance.GetModel<RuneTowerModel>().currentFloor),
        MapIds.SkyTower => SkyTowerConfig.Get(ModelCenter.Instance.GetModel<SkyTowerModel>().currentFloor)?.Title ?? "",
        _ => PlaceAndTime.Place,
    };
}
