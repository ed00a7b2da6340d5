namespace PracticeWorld.Features;

/// <summary>
/// Whoever keeps a beast that belongs to many. What one of them has done to it stays done when he falls, and its fall brings something to all.
/// </summary>
interface IBossFight
{
    /// <summary>What his blows are worth there.</summary>
    float GetDamageFactor(Hero hero);
    /// <summary>A blow of his has landed; those of his pet and of friends at his side count as his.</summary>
    void OnDamaged(uint who, uint damage);
    void OnKilled(Hero hero);
}
