// Those who are still to come.
public partial class PersonalEnemy
{
    [StandIn("enemies of this client")] public static void ReleaseAll() { }
}

public partial class AdventureStage
{
    [StandIn("adventures among clouds")] public static void Exit() => IsInAdventureStage = false;
}

public partial class BossFakeLineUtility
{
    [StandIn("the lines of bosses")] public bool IsShuntBoss(int bossId) => false;
    [StandIn("the lines of bosses")] public bool HasSawBossRecently(int bossId) => false;
}

/// <summary>Trials that the client plays by itself: blows count, but take no health.</summary>
[StandIn("trials of this client")]
public partial class FakeDemonJarDungeonStage : DungeonStage
{
    internal static FakeDemonJarDungeonStage? Current => StageLoad.IsValid() ? StageLoad.Instance.currentStage as FakeDemonJarDungeonStage : null;
    public void AddHeroHurt(int value) { }
}
