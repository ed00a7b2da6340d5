// The rights of each duty in a guild. Client and practice world use the same rules.
public partial class FamilyConfig
{
    const int Elite = 1, DeputyDuty = 2, Leader = 3;

    /// <param name="minDuties">The lowest duty for each right, in the order of the rights.</param>
    public static bool HasRight(int[]? minDuties, PlayerFairyData.LimitFunc right, int duty) =>
        minDuties is { Length: > (int)PlayerFairyData.LimitFunc.CanOpenBoss } && duty >= minDuties[(int)right];

    /// <summary>
    /// A member can change the duty of members below him, up to his own duty. If the leader gives his own duty to a member, he hands over the
    /// guild.
    /// </summary>
    public static bool CanAppoint(int ownDuty, int memberDuty, int newDuty) => memberDuty < ownDuty && newDuty <= ownDuty && newDuty != memberDuty;

    /// <summary>Maximum number of members with a duty. The leader needs no limit, because he loses the duty when he gives it away.</summary>
    public int GetMaxMembers(int duty) => duty switch { Elite => eliteCnt, DeputyDuty => deputyLeaderCnt, _ => int.MaxValue };

    public bool CanLevelUp(int funds) => funds >= needMoney;

    /// <summary>Tokens that the guild gives for items; 0 if it doesn't take them.</summary>
    /// <param name="equipment">Quality → tokens for a plain piece and for a piece of a suit.</param>
    /// <param name="others">Other items that the guild takes, with the tokens for each.</param>
    public static int GetTokens(ItemConfig item, int count, Dictionary<int, int[]> equipment, Dictionary<int, int> others) =>
        others.TryGetValue(item.ID, out int each) ? each * count
        : item.Type is >= 101 and <= 108 ? equipment.GetValueOrDefault(item.ItemColor)?.ElementAtOrDefault(item.SuiteiD != 0 ? 1 : 0) ?? 0 : 0;
}
