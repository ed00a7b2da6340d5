public partial class DungeonOpenTimeConfig
{
    /// <summary>What guests of honour have beyond everybody's visits: their privilege names all visits of a day.</summary>
    public int ExtraFor(int privilege) => Math.Max(0, privilege - DayTimes);

    /// <summary>None in open country, where everybody has his hands free.</summary>
    static DungeonOpenTimeConfig? Here => Get(MapUtility.GetDataMapId());
    /// <summary>Some places take the stick, the skills or the choice of other players out of the player's hands.</summary>
    public static bool MayWalkHere => Here is not { Movable: 0 };
    public static bool MayFightHere => Here is not { Skillable: 0 };
    public static bool MayChoosePlayersHere => Here is not { SelectPlayerable: 0 };
}
