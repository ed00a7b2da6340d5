namespace PracticeWorld.Features;

/// <summary>A hero rises through the realms by himself as he grows; each opens a set of equipment.</summary>
sealed class Realms : Feature
{
    static readonly int[] levels = [1, 3, 10, 20, 32, 45, 60, 75, 90];

    internal static byte Of(Hero hero) => (byte)levels.Count(level => hero.Level >= level);

    public override void Fill(Hero hero, H0102_tagCDBPlayer record) => record.OfficialRank = Of(hero);
    public override void Grown(Hero hero) => hero.Refresh(PlayerDataType.RealmLevel, Of(hero));
}
