using Vexal.UI;

// What the player can do himself on the current map: move, use skills, select other players.
public partial class DungeonOpenTimeConfig
{
    static DungeonOpenTimeConfig? Here => Get(DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID));

    public static bool MayMove => Here is not { Movable: 0 };
    public static bool MayCast => Here is not { Skillable: 0 };
    public static bool MayChoosePlayers => Here is not { SelectPlayerable: 0 };
}
