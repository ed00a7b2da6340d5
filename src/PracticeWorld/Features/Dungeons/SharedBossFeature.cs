namespace PracticeWorld.Features;

/// <summary>What a day's great beasts have left to a hero. One that left nothing isn't counted: whoever then buys another gets it.</summary>
class DailyBossKills
{
    public int Felled;
    public bool Pays;

    internal bool HasRoom(int allowed) => Felled < allowed;

    internal void Fell(int allowed)
    {
        Pays = HasRoom(allowed);
        if (Pays) Felled++;
    }
}

/// <summary>
/// Great beasts of a house or a ground to which everybody may come. They sleep and wake by the world's clock as those of the open country do;
/// whoever keeps them says what a fall counts for and what it leaves.
/// </summary>
abstract class SharedBossFeature : Feature
{
    /// <summary>Whom its list shows, awake or not.</summary>
    internal abstract IEnumerable<int> BossIds { get; }
    /// <summary>Seconds until one comes again.</summary>
    internal abstract int RespawnSeconds { get; }
    internal virtual void OnBossKilled(Hero hero, int kind) { }
    /// <summary>Whether it would leave something to him.</summary>
    internal virtual bool CanGetReward(Hero hero) => true;
    /// <summary>Whether it leaves something to him; his fall has been counted already.</summary>
    internal virtual bool GivesReward(Hero hero, int kind) => true;
    /// <summary>Things that its window promises, beside the spoils of any great beast.</summary>
    internal abstract IEnumerable<int> GetDrops(Hero hero, int kind);
}
