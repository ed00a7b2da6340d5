public partial class PlayerLVConfig
{
    /// <summary>A hero whose player is away for eight hours gains one and a half levels.</summary>
    const double OfflineLevelsPerSecond = 1.5 / (8 * 3600);

    /// <summary>Experience that a hero of this level gains while his player is away.</summary>
    public long GetOfflineExp(int seconds) => (long)(Exp * OfflineLevelsPerSecond * seconds);
}
