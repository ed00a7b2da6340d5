using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Items;

/// <summary>Fills the hero's packs with the records that the server would send. Only after <see cref="TestClient.Begin"/>.</summary>
static class Bag
{
    public static PackModel Packs => PackModel.Instance;
    public static ItemLogicUtility Rules => ItemLogicUtility.Instance;

    public static void Begin(int level = 50, int grids = 60)
    {
        TestClient.Begin();
        ItemConfig.GemItemInit();
        GeneralDefine.Init();
        ItemLogicUtility.Init();
        Rules.isPackResetOk = true;
        (TestClient.Data.baseData.LV, TestClient.Data.baseData.realmLevel) = ((ushort)level, 0);
        TestClient.Receive(new H0724_tagRolePackCanUseCount { PackType = (byte)PackType.Item, CanUseCount = (ushort)grids });
    }

    /// <returns>The item's guid: made of pack and grid, unless another one is given.</returns>
    public static string PutItem(int grid, int item, int count = 1, string data = "", PackType pack = PackType.Item,
        bool auction = false, string? guid = null)
    {
        guid ??= $"{pack}{grid}";
        TestClient.Receive(new H0704_tagRolePackRefresh
        {
            PackType = (byte)pack, ItemPlace = (byte)grid, ItemID = (uint)item, ItemCount = (ushort)count,
            UserData = data, IsBind = (byte)(auction ? 1 : 0), ItemGUID = guid,
        });
        return guid;
    }

    /// <summary>The data of an item that was created this many seconds ago, and how many seconds it lasts.</summary>
    public static string DataOfAge(int secondsAgo, int life = 0) => $"{{'44':[{TimeUtility.AllSeconds - secondsAgo}],'48':[{life}]}}";
}
