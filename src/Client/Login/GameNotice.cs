/// <summary>The maker's notice to the players, once a run.</summary>
public static partial class GameNotice
{
    public static void OpenGameNotice() { }
}
