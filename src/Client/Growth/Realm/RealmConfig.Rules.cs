using Vexal.UI;

// Who may leave a realm for the next. Client and server ask here.
public partial class RealmConfig
{
    /// <summary>0 when he may rise, else the reason why not.</summary>
    /// <param name="isLast">There is no realm above this one.</param>
    public int WhyNotRise(bool isLast, int level, bool hasWon, Func<bool> isDressed) =>
        isLast ? RealmModel.Highest : level < NeedLV ? RealmModel.TooYoung : BossID != 0 && !hasWon ? RealmModel.BossLives
        : isDressed() ? 0 : RealmModel.PoorGear;
}
