// What an office in a guild may do. Client and server ask here.
public partial class FamilyConfig
{
    const int Elite = 1, Deputy = 2, Leader = 3;

    /// <param name="lowest">The lowest office for each right, in their order.</param>
    public static bool Allows(int[]? lowest, PlayerFairyData.LimitFunc right, int office) =>
        lowest is { Length: > (int)PlayerFairyData.LimitFunc.CanOpenBoss } && office >= lowest[(int)right];

    /// <summary>One raises and lowers those below oneself, and nobody above oneself; the key can only be handed on.</summary>
    public static bool MayAppoint(int own, int member, int office) => member < own && office <= own && office != member;

    /// <summary>How many may have an office at once. Whoever hands on the key has it no more.</summary>
    public int MostOf(int office) => office switch { Elite => eliteCnt, Deputy => deputyLeaderCnt, _ => int.MaxValue };

    public bool CanGrow(int funds) => funds >= needMoney;
}
