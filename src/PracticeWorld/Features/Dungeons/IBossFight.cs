namespace PracticeWorld.Features;

/// <summary>Owner of a boss that several players fight. Their damage stays counted when they die, and all of them are rewarded.</summary>
interface IBossFight
{
    /// <summary>Factor for the hero's damage to this boss.</summary>
    float GetDamageFactor(Hero hero);
    /// <summary>Called for each hit. Hits of the hero's pet and of his helpers count as his own.</summary>
    void OnDamaged(uint attackerId, uint damage);
    void OnKilled(Hero hero);
}
