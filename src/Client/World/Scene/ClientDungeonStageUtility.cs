/// <summary>Dungeons whose monsters this client plays.</summary>
public static partial class ClientDungeonStageUtility
{
    public static bool isClientDungeon { get; set; }
}
