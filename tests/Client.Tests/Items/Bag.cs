using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Items;

/// <summary>What the server puts into the hero's packs. After <see cref="Meadow.Begin"/>.</summary>
static class Bag
{
    public static PackModel Packs => PackModel.Instance;
    public static ItemLogicUtility Rules => ItemLogicUtility.Instance;

    public static void Begin(int level = 50, int grids = 60)
    {
        Meadow.Begin();
        ItemConfig.GemItemInit();
        GeneralDefine.Init();
        ItemLogicUtility.Init();
        Rules.isPackResetOk = true;
        (Meadow.Data.baseData.LV, Meadow.Data.baseData.realmLevel) = ((ushort)level, 0);
        Meadow.Tell(new H0724_tagRolePackCanUseCount { PackType = (byte)PackType.Item, CanUseCount = (ushort)grids });
    }

    /// <returns>Its name: the pack and the grid, unless it has another.</returns>
    public static string Put(int grid, int item, int count = 1, string data = "", PackType pack = PackType.Item,
        bool auction = false, string? guid = null)
    {
        guid ??= $"{pack}{grid}";
        Meadow.Tell(new H0704_tagRolePackRefresh
        {
            PackType = (byte)pack, ItemPlace = (byte)grid, ItemID = (uint)item, ItemCount = (ushort)count,
            UserData = data, IsBind = (byte)(auction ? 1 : 0), ItemGUID = guid,
        });
        return guid;
    }

    /// <summary>Two numbers of an item's data, as if it had been made so many seconds ago.</summary>
    public static string Made(int secondsAgo, int life = 0) => $"{{'44':[{TimeUtility.AllSeconds - secondsAgo}],'48':[{life}]}}";
}
