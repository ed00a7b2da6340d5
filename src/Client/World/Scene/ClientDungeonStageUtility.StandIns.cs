// What messages bring and nobody keeps yet.
public static partial class ClientDungeonStageUtility
{
    [StandIn("scene")] public static void ReceiveStartCustomDungeonResult(HB216_tagMCStartCustomSceneResult record) { }
}
