public partial class DungeonOpenTimeConfig
{
    /// <summary>The VIP privilege gives the total number of daily entries. This returns how many of them go beyond the usual number.</summary>
    public int GetVipExtra(int privilege) => Math.Max(0, privilege - DayTimes);

    /// <summary>Price in diamonds of another entry.</summary>
    /// <param name="bought">How many were bought today.</param>
    public static int GetEntryPrice(string formula, int bought) => Equation.Calculate<int>(formula, ("hasBuyCnt", bought));
}
