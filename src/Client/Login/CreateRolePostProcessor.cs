/// <summary>What happens once for each new hero, when he first sets foot in the world.</summary>
public static partial class CreateRolePostProcessor
{
    static string KeyOf(int playerId) => playerId + "_CreateRolePostMovie";

    public static bool HasPlayMovie(int playerId) => LocalSave.GetBool(KeyOf(playerId), false);
    public static void RecordPlayMovie(int playerId) => LocalSave.SetBool(KeyOf(playerId), true);
}
