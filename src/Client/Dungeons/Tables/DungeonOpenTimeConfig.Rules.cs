public partial class DungeonOpenTimeConfig
{
    /// <summary>The VIP privilege gives the total number of daily entries. This returns how many of them go beyond the usual number.</summary>
    public int GetVipExtra(int privilege) => Math.Max(0, privilege - DayTimes);
}
