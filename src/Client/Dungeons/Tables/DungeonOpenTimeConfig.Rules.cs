public partial class DungeonOpenTimeConfig
{
    /// <summary>What guests of honour have beyond everybody's visits: their privilege names all visits of a day.</summary>
    public int ExtraFor(int privilege) => Math.Max(0, privilege - DayTimes);
}
