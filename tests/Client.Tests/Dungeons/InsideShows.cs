using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>A window that is open while the hero is in a dungeon.</summary>
abstract class InsideShow : WindowShow
{
    protected static DungeonModel Dungeons => DungeonModel.Instance;

    protected virtual int Map => MapIds.FairyLand;
    public override (int Map, int Line) GetPlace(string window) => (Map, 0);

    public override void Open(string window)
    {
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, 200_000);
        Prepare();
        WindowCenter.Instance.Open(window);
    }

    protected virtual void Prepare() { }
    protected static void Stand(string text) => Dungeons.UpdateMission(text);
}

sealed class DungeonFightWinShow : InsideShow { protected override int Map => 31170; protected override void Prepare() => Stand(Wall.Text); }
sealed class SablecrestDamageRankWinShow : InsideShow
{
    protected override int Map => MapIds.SablecrestBoss;
    protected override void Prepare() => Stand(Wall.Text);
}

/// <summary>The guild's boss is the only one with a hint.</summary>
sealed class DungeonMissionHintWinShow : InsideShow
{
    protected override int Map => MapIds.GuildBoss;
    public override void Ready() => Player.Play.Wait(1);
}

/// <summary>The game never opens this window.</summary>
sealed class DungeonBossMissionHintWinShow : WindowShow { public override bool HasNothingToRead => true; }

sealed class DungeonXMZZTargetWinShow : InsideShow { protected override int Map => MapIds.HeavenBattle; }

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
        """{"step":2,"wheel":2,"npcTotal":9,"npc":[{"NPCID":87001,"HPPer":100},{"NPCID":87002,"HPPer":64},{"NPCID":87003,"HPPer":0}],"hurtInfo":[{"playerName":"Mei of the Ferry","hurt":12040,"rank":1},{"playerName":"Meremaid","hurt":9684,"rank":2},{"playerName":"Bao","hurt":874,"rank":3}]}""";
}

sealed class DungeonMultipleTaskWinShow : InsideShow { protected override int Map => 31170; protected override void Prepare() => Stand(Wall.Text); }

abstract class BattlefieldShow : InsideShow
{
    protected override int Map => MapIds.OldBattlefield;
    protected override void Prepare() => Stand("""{"topName":"Yan Luo Willow","topScore":1240,"score":860,"npcTotal":62}""");
}

sealed class DungeonAncientKingWinShow : BattlefieldShow;
sealed class DungeonAncientTargetWinShow : BattlefieldShow;
sealed class DungeonAncientAchieveWinShow : BattlefieldShow
{
    // The fight has just begun, because the goals count from 0.
    protected override void Prepare() => Stand("""{"score":0,"npcTotal":0}""");
}

/// <summary>The souls dungeon, where the player builds defenders.</summary>
abstract class SoulsShow : InsideShow
{
    protected override int Map => MapIds.SoulsDungeon;
    protected virtual int Step => 1;

    /// <summary>A hero of this dungeon's level has learned long ago how to attack.</summary>
    public override void Open(string window)
    {
        NewBieCenter.Instance.CompleteAllGuides();
        base.Open(window);
    }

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
