using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>The hero has some treasures already.</summary>
abstract class TreasureShow : CompanionShow
{
    protected void AddTreasure(int treasure)
    {
        var model = Of<TreasureModel>();
        if (!model.HasReached(treasure, 1))
            Player.World.RunAndWait(() => Player.World.Get<Treasures>().AddTreasure(Player.World.Heroes.First(), treasure));
        Player.Sees(() => model.HasReached(treasure, 1), 3);
        Player.Sees(static () => WindowCenter.Instance.IsOpen<TreasureNewGotWin>(), 3);
        WindowCenter.Instance.CloseImmediately(nameof(TreasureNewGotWin));
    }

    /// <summary>Opens the window for this kind of treasure, with the treasure selected.</summary>
    protected void ShowTreasure(int treasure)
    {
        Of<TreasureModel>().selectedTreasure = treasure;
        WindowCenter.Instance.Open<TreasureBaseWin>();
    }
}

sealed class TreasureSelectWinShow : TreasureShow
{
    public override void Open(string window)
    {
        AddTreasure(101);
        Of<TreasureModel>().currentCategory = TreasureCategory.Fairy;
        base.Open(window);
    }

    public override void Ready() => Player.Sees(static () => false, 1);
}

sealed class TreasureBaseWinShow : TreasureShow { public override void Open(string window) => ShowTreasure(102); }
sealed class HumanTreasureWinShow : TreasureShow { public override void Open(string window) { AddTreasure(101); ShowTreasure(101); } }

/// <summary>The hero is too weak for the treasure's dungeon.</summary>
sealed class DemonTreasureWinShow : TreasureShow
{
    public override void Open(string window) => ShowTreasure(201);

    public override void Ready()
    {
        (PlayerDatas.Instance.baseData.FightPoint, PlayerDatas.Instance.extersion.DEF) = (30000, 900);
        WindowCenter.Instance.CloseImmediately(nameof(DemonTreasureWin));
        WindowCenter.Instance.Open<DemonTreasureWin>();
    }
}

sealed class FairyTreasureWinShow : TreasureShow { public override void Open(string window) => ShowTreasure(301); }

sealed class HumanTreasureSkillDetailWinShow : TreasureShow
{
    public override void Open(string window)
    {
        HumanTreasureSkillDetailWin.treasureId = 101;
        base.Open(window);
    }
}

/// <summary>A fight in the dungeon of a treasure has just ended.</summary>
abstract class HallShow : TreasureShow
{
    public override void Open(string window)
    {
        Of<DungeonModel>().dungeonResult = new() { dataMapID = MapIds.TreasureHall, lineID = 10, wheel = 1, isPass = 1 };
        base.Open(window);
    }

    /// <summary>The result appears after two seconds.</summary>
    public override void Ready() => Player.Sees(static () => false, 3);
}

/// <summary>The hero is in the dungeon of a treasure.</summary>
sealed class TreasureDungeonMissionHintWinShow : TreasureShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.TreasureHall, 10);
}

sealed class DemonTreasureDungeonVictoryWinShow : HallShow;
sealed class TreasureDungeonVictoryWinShow : HallShow;

sealed class TreasureNewGotWinShow : TreasureShow
{
    public override void Open(string window)
    {
        Of<TreasureModel>().newGotTreasureId = 102;
        base.Open(window);
    }
}

sealed class TreasureEffectWinShow : TreasureShow { public override void Open(string window) => Of<TreasureEffectModel>().SetTreasureID(303, 2); }

sealed class TreasureChapterWinShow : TreasureShow
{
    public override void Open(string window)
    {
        Of<TreasureModel>().newChapter = 101;
        base.Open(window);
    }
}

sealed class PowerAddWinShow : TreasureShow
{
    public override void Open(string window) => Of<PlayerMainDate>().CustomPowerUp(1305);
    public override void Ready() => Player.Sees(static () => false, 1);
}

sealed class AttributePromoteShowWinShow : TreasureShow
{
    public override void Ready()
    {
        Has(3531, 1);
        Player.World.RunAndWait(() => Player.World.Get<Treasures>().AddTreasure(Player.World.Heroes.First(), 102));
        Player.Sees(static () => false, 0.6);
        WindowCenter.Instance.CloseImmediately(nameof(TreasureNewGotWin));
    }
}

/// <summary>Lights fly to the button for treasures.</summary>
sealed class EffectToFaBaoWinShow : WindowShow { public override bool HasNothingToRead => true; }
