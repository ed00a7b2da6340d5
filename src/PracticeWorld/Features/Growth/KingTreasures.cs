using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Treasures from arena seasons. The season reward gives the treasure in a certain grade, and only equipped ones have an effect.</summary>
sealed class KingTreasures : Feature
{
    sealed class HeroData
    {
        public Dictionary<int, int> Grades = [];
        [JsonPropertyName("Worn")] public HashSet<int> Equipped = [];
    }

    static FuncConfigConfig? Settings => ServerTables<FuncConfigConfig>.Get("MagicWeaponOfKing");
    static int MaxEquipped => Numbers.ReadOr<int>(Settings?.Numerical2);
    static Dictionary<int, int> Seasons => ConfigParse.GetDic<int, int>(Settings?.Numerical1) ?? [];

    internal static bool IsEquipped(Hero hero, int treasure) => hero.Saved<HeroData>().Equipped.Contains(treasure);
    /// <summary>Grade of the hero's treasure for this season; 0 if he has none.</summary>
    internal static int GetGrade(Hero hero, int season) =>
        hero.Saved<HeroData>().Grades.GetValueOrDefault(Seasons.FirstOrDefault(one => one.Value == season).Key);

    /// <summary>Adds a treasure, or raises its grade if the new one is better. Returns false for other items.</summary>
    internal bool TryAddTreasure(Hero hero, int item)
    {
        if (ServerTables<KingTreasureItemConfig>.Get(item) is not { } row
            || ServerTables<ItemConfig>.Get(item) is not { EffectValueA1: > 0 and var treasure })
            return false;
        var grades = hero.Saved<HeroData>().Grades;
        grades[treasure] = Math.Max(grades.GetValueOrDefault(treasure), row.rewardLevel);
        CrossServerArena.SendPastSeasons(hero);
        World.Get<Treasures>().AddTreasure(hero, treasure);
        return true;
    }

    void Answer(Hero hero, CA51D_tagCMWearMagicWeapon request)
    {
        var (treasure, heroData) = ((int)request.MWID, hero.Saved<HeroData>());
        if (!heroData.Grades.ContainsKey(treasure) || request.State == 1
            && (heroData.Equipped.Count >= MaxEquipped || !heroData.Equipped.Add(treasure))) return;
        if (request.State == 0) heroData.Equipped.Remove(treasure);
        Treasures.SendTreasures(hero, [treasure]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        var heroData = hero.Saved<HeroData>();
        var equippedRows = ServerTables<KingTreasureConfig>.All.Where(row => heroData.Equipped.Contains(row.MWID)
            && heroData.Grades.GetValueOrDefault(row.MWID) == row.LV);
        foreach (var row in equippedRows)
            foreach (var (property, value) in row.Attributes) sum.Add(property, value);
    }
}
