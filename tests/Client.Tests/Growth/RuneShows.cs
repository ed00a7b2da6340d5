using Client.Tests.Dungeons;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>Seven holes are filled, a dozen runes are in the pack, and half of the fourth tower is cleared.</summary>
abstract class RuneShow : WindowShow
{
    const int Floor = 404;
    static readonly (int Rune, int Level)[] set = [(7514, 12), (7524, 11), (9034, 9), (7534, 10), (7564, 5), (7523, 7), (9054, 3)];
    static readonly int[] pack = [7515, 7513, 7533, 7522, 7522, 7511, 7512, 7544, 7521, 7554, 7591, 7592, 7534, 7514];

    protected static RuneModel Runes => RuneModel.Instance;
    protected static RuneTowerModel Tower => RuneTowerModel.Instance;

    protected virtual int PassedFloor => Floor;

    internal static void SetRunes(int floor = Floor)
    {
        Tower.showedPassFloor = floor;
        Runes.ReceivePackage(new HA3BA_tagMCTrialTowerInfo { PassLV = (uint)floor });
        Tower.yesterdayPassFloor = floor;
        Runes.ReceivePackage(new HA31F_tagMCRuneInfo { RuneHoleOpenState = 0x1FF,
            RuneDataList = [.. set.Select(static one => RuneItem.CreateData(one.Rune, one.Level, RuneRules.SourceFound)), 0, 0] });
        VirtualPackModel.Instance.OnReceiveServerPack(new HA204_tagMCVPackRefresh
        {
            PackType = (byte)PackType.RunePack, VPacklItemList = [.. pack.Select(static (rune, i) =>
                new HA204_tagMCVPackRefresh.tagMCVPackItem { ItemPlace = (ushort)i,
                    ItemData = RuneItem.CreateData(rune, 1 + i % 5, RuneRules.SourceFound) })],
        });
        var hero = PlayerDatas.Instance.extersion;
        (hero.runeEssence, hero.magicEssence, hero.runeChip) = (12400, 320, 1240);
    }

    public override void Open(string window)
    {
        SetRunes(PassedFloor);
        base.Open(window);
    }
}

sealed class RunePanelShow : RuneShow;
sealed class RuneMosaicWinShow : RuneShow { public override void Ready() => Runes.selectHole = 4; }
sealed class RuneResolveWinShow : RuneShow;
sealed class RunePackWinShow : RuneShow;
sealed class RunePreviewWinShow : RuneShow;
sealed class RuneTowerWinShow : RuneShow;
sealed class RuneTowerDropPreviewWinShow : RuneShow;
sealed class RuneTowerSweepBuyWinShow : RuneShow;
sealed class RuneTowerDungeonHintWinShow : RuneShow { public override (int Map, int Line) GetPlace(string window) => (MapIds.RuneTower, 0); }

sealed class RuneComposeWinShow : RuneShow
{
    public override void Open(string window)
    {
        var recipes = RuneComposeModel.Instance;
        (recipes.presentSelectRuneQuality, recipes.presentSelectComposeRune) = (4, 0);
        base.Open(window);
    }
}

/// <summary>Half of the runes can't be found yet, because their tower floors are not cleared.</summary>
sealed class RuneStoreWinShow : RuneShow { protected override int PassedFloor => 204; }

sealed class RuneInfoWinShow : RuneShow
{
    public override void Open(string window)
    {
        RuneInfoWin.runeId = 7564;
        base.Open(window);
    }
}

sealed class RuneNewGotWinShow : RuneShow
{
    public override void Open(string window)
    {
        Tower.wannaShowPassFloor = 204;
        base.Open(window);
    }
}

sealed class RuneTowerConfirmWinShow : RuneShow
{
    public override void Open(string window) => ConfirmCancel.ShowRuneTowerPopConfirm("Notice", Language.Get("RuneTower25", 24400, 18000), null);
}

sealed class RuneTowerSweepResultWinShow : RuneShow
{
    public override void Open(string window)
    {
        SetRunes();
        Tower.OnGetSweepResult("""
            {"SDTowerItem":{"1":[{"ItemID":2124,"Count":40,"IsAuctionItem":0,"UserData":""},{"ItemID":7511,"Count":1,"IsAuctionItem":0,"UserData":""}],
             "3":[{"ItemID":7522,"Count":1,"IsAuctionItem":0,"UserData":""}],"4":[{"ItemID":7531,"Count":1,"IsAuctionItem":0,"UserData":""}]},
             "SDTowerPoint":{"1":744,"2":1880,"3":3800,"4":4320},"SDTowerYsog":{"3":25,"4":30}}
            """);
        Player.Play.Wait(0.5);
    }

    public override void Ready() => Player.Play.Wait(12);
}

sealed class DungeonRuneTowerVictoryWinShow : DungeonEndShow
{
    public override void Open(string window)
    {
        RuneShow.SetRunes();
        End(Won + ""","dataMapID":31130}""");
    }
}
