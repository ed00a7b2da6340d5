using Vexal.UI;

// Restrictions of the current map: whether the player may move his hero, use skills and select other players.
public partial class DungeonOpenTimeConfig
{
    static DungeonOpenTimeConfig? Current => Get(DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID));

    public static bool CanMove => Current is not { Movable: 0 };
    public static bool CanCast => Current is not { Skillable: 0 };
    public static bool CanSelectPlayers => Current is not { SelectPlayerable: 0 };
}
