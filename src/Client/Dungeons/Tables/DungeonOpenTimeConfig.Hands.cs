using Vexal.UI;

// What the player's hand may do on the map where his hero is.
public partial class DungeonOpenTimeConfig
{
    static DungeonOpenTimeConfig? Here => Get(DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID));

    public static bool MayMove => Here is not { Movable: 0 };
    public static bool MayCast => Here is not { Skillable: 0 };
    public static bool MayChoosePlayers => Here is not { SelectPlayerable: 0 };
}
