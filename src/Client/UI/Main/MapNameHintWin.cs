namespace Vexal.UI;

/// <summary>Shows the name of the map after the hero has arrived. In a tower it shows the floor.</summary>
public partial class MapNameHintWin : PlaceHintWin
{
    protected override string HintText => PlayerDatas.Instance.baseData.MapID switch
    {
        MapIds.RuneTower => RuneTowerConfig.GetFloorTitle(RuneTowerModel.Instance.currentFloor),
        MapIds.SkyTower => SkyTowerConfig.Get(SkyTowerModel.Instance.currentFloor)?.Title ?? "",
        _ => PlaceAndTime.MapName,
    };
}
