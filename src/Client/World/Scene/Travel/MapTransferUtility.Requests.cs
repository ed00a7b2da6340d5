/// <summary>What takes the hero to another map.</summary>
public enum MapTransferType { WorldTransport = 1, BigMapTransport, MissionTransport }

public partial class MapTransferUtility
{
    /// <param name="position">On the server's map, x and z.</param>
    /// <returns>Whether the server was asked.</returns>
    public static bool Send_WorldTransfer(int mapId, Vector3 position, MapTransferType type, byte lineID, int npcId)
    {
        if (CrossServerLogin.Instance.IsEnterCrossServerPreparing()) return false;
        if (!AssetVersionUtility.IsSceneAssetValid(mapId, 0))
        {
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
            return false;
        }
        GameNetSystem.Instance.SendToHeroServer(new CB005_tagCMWorldTransfer
        {
            Type = (byte)type, MapID = (uint)mapId, LineID = lineID, PosX = (ushort)position.X, PosY = (ushort)position.Z, ExData1 = (uint)npcId,
        });
        return true;
    }
}
