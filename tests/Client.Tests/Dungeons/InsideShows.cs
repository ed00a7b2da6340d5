using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>Makes the client believe that the hero is in a dungeon, without a server.</summary>
abstract class InsideShow : WindowShow
{
    protected static DungeonModel Dungeons => DungeonModel.Instance;

    /// <summary>The map, or 0 if the window doesn't depend on it.</summary>
    protected virtual int Map => 31080;

    public override void Open(string window)
    {
        var (hero, center) = (PlayerDatas.Instance.baseData, WindowCenter.Instance);
        ushort before = hero.MapID;
        if (Map != 0) hero.MapID = (ushort)Map;
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, 200_000);
        Prepare();
        center.Open(window);
        center.windowAfterCloseEvent += OnWindowClosed;

        void OnWindowClosed(Window closed)
        {
            if (closed.Name != window) return;
            hero.MapID = before;
            center.windowAfterCloseEvent -= OnWindowClosed;
        }
    }

    protected virtual void Prepare() { }
    protected static void Stand(string text) => Dungeons.UpdateMission(text);
}

sealed class DungeonFightWinShow : InsideShow { protected override int Map => 31170; protected override void Prepare() => Stand(Wall.Text); }
sealed class DungeonInspireWinShow : InsideShow { protected override void Prepare() => Dungeons.UpdateInspireLevel(3, 2); }
sealed class DungeonUseLiquidWinShow : InsideShow;
sealed class DungeonFairyLandWinShow : InsideShow
{
    protected override void Prepare() => Stand("""{"wheel":2,"passAllCnt":6,"npcTotal":7,"npcTotalNeed":21,"exp":48200}""");
}

sealed class DungeonMissionDetailsWinShow : InsideShow
{
    protected override int Map => MapIds.HazyPreciousDungeon;
    protected override void Prepare() => Stand("""{"step":2}""");
}

sealed class DungeonGradeWinShow : InsideShow
{
    protected override void Prepare()
    {
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FlagTake, 24_000);
        Stand("""{"grade":4,"step":2,"wheel":2,"passAllCnt":6,"npcTotal":7,"npcTotalNeed":21,"exp":1240}""");
    }
}

static class Wall
{
    internal const string Text =
        """{"step":2,"wheel":2,"npcTotal":9,"npc":[{"NPCID":87001,"HPPer":100},{"NPCID":87002,"HPPer":64},{"NPCID":87003,"HPPer":0}],"hurtInfo":[{"playerName":"Mei of the Ferry","hurt":12040,"rank":1},{"playerName":"Willowmeremaid","hurt":9684,"rank":2},{"playerName":"Bao","hurt":874,"rank":3}]}""";
}

sealed class DungeonMultipleTaskWinShow : InsideShow { protected override int Map => 31170; protected override void Prepare() => Stand(Wall.Text); }

abstract class BattlefieldShow : InsideShow
{
    protected override int Map => 0;
    protected override void Prepare() => Stand("""{"topName":"Yan Luo Willow","topScore":1240,"score":860,"npcTotal":62}""");
}

sealed class DungeonAncientKingWinShow : BattlefieldShow;
sealed class DungeonAncientTargetWinShow : BattlefieldShow;
sealed class DungeonAncientAchieveWinShow : BattlefieldShow;

/// <summary>The souls dungeon, where the player builds defenders. The map doesn't matter for its windows.</summary>
abstract class SoulsShow : InsideShow
{
    protected override int Map => 0;
    protected virtual int Step => 1;
    protected override void Prepare() => GatherSoulDungeonModel.Instance.OnReceiveDungeonMessage(
        $$$"""{"wheel":2,"step":{{{Step}}},"npc":[{"NPCID":1,"killCnt":1}],"gsItemInfo":{"1":[{"ItemID":3302,"Count":2},{"ItemID":3303,"Count":1}],"2":[{"ItemID":3005,"Count":4}]}}""");
}

sealed class GatherSoulDungeonHintWinShow : SoulsShow;
sealed class GatherSoulDungeonStepHintWinShow : SoulsShow;
sealed class GatherSoulGenerateBossWinShow : SoulsShow { protected override int Step => 2; }
sealed class GatherSoulDungeonGetItemWinShow : SoulsShow { protected override int Step => 2; }

sealed class GatherSoulDungeonStageTimeWinShow : SoulsShow
{
    protected override void Prepare() => Dungeons.UpdateCoolDown(DungeonCoolDownType.NextRound, 24_000);
}
