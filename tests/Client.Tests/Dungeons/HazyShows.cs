using System.Reflection;
using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>The hazy region is open, and one of its five events is completed.</summary>
sealed class HazyRegionFrameWinShow : WindowShow
{
    public override void Open(string window)
    {
        var region = HazyRegionModel.Instance;
        region.ReceivePackage(new HA307_tagMCFairyAdventuresInfo { InfoList = [new() { EventID = 2, Gear = 3, Condition = 8 }] });
        region.ReceivePackage(new HA306_tagMCFairyDomainInfo
        {
            IsAll = 1, State = 1, VisitCnt = 1, Energy = 80,
            InfoList = [.. ((ushort[])[2, 6, 8, 13, 16]).Select(static id =>
                new HA306_tagMCFairyDomainInfo.tagInfo { EventID = id, EventState = (byte)(id == 6 ? 3 : 1) })],
        });
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>The hero is inside an event of the hazy region.</summary>
abstract class HazyEventShow(int map, int line) : WindowShow
{
    public override (int Map, int Line) GetPlace(string window) => (map, line);
}

sealed class HazyGrassDungeonWinShow() : HazyEventShow(MapIds.HazyHerbField1Client, 1)
{
    public override void Open(string window)
    {
        var picked = new HA326_tagMCNPCIDCollectionCntInfo { NPCCollCntList = [new() { NPCID = 15252, CollectionCnt = 1 }] };
        DungeonModel.Instance.UpdateDungeonCollectNpcInfo(picked);
        base.Open(window);
    }
}

/// <summary>The king has lost a third of his health.</summary>
sealed class HazyDemonKingDungeonWinShow() : HazyEventShow(MapIds.HazyDemonKing, 0)
{
    const int King = 15231;

    public override void Ready()
    {
        var refresh = typeof(GA_NpcFightBoss).GetField(nameof(GA_NpcFightBoss.s_HpRefresh), BindingFlags.Static | BindingFlags.NonPublic)!;
        ((Action<uint, int, ulong, ulong>)refresh.GetValue(null)!)(1, King, 640_000, 960_000);
    }
}

sealed class HazyDemonKingVictoryWinShow : DungeonEndShow
{
    public override void Open(string window) => End(Won + ""","dataMapID":22030,"ownerName":"Mei Hua"}""");
}

sealed class HazyGrassVictoryWinShow : DungeonEndShow
{
    public override void Open(string window) => End(Won + ""","dataMapID":3240,"lineID":1}""");
}
