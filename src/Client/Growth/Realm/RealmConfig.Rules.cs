using Vexal.UI;

// Conditions for the next realm, shared by client and server.
public partial class RealmConfig
{
    /// <summary>Returns 0 if the hero can rise to the next realm, otherwise the reason from <see cref="RealmModel"/>.</summary>
    /// <param name="isLast">Whether this is the highest realm.</param>
    public int CheckLevelUp(bool isLast, int level, bool hasWon, Func<bool> isDressed) =>
        isLast ? RealmModel.Highest : level < NeedLV ? RealmModel.LevelTooLow : BossID != 0 && !hasWon ? RealmModel.BossNotDefeated
        : isDressed() ? 0 : RealmModel.EquipInsufficient;
}
