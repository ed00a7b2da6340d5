public partial class PlayerLVConfig
{
    /// <summary>In eight hours offline a hero gains one and a half levels.</summary>
    const double OfflineLevelsPerSecond = 1.5 / (8 * 3600);

    /// <summary>Experience that a hero of this level gains while his player is offline.</summary>
    public long GetOfflineExp(int seconds) => (long)(Exp * OfflineLevelsPerSecond * seconds);
}
