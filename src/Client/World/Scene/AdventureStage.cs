/// <summary>Adventures among clouds, where the client alone says who stands where.</summary>
public static partial class AdventureStage
{
    public static bool IsInAdventureStage { get; set; }
}
