using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>One talent of the hero with its level.</summary>
public class TalentSkill(int id) : LeveledSkill(id)
{
    public int skillId => Id;
    public TalentConfig? GetTalentConfig(int level) => TalentConfig.Get(Id);
    internal void SetLevel(int newLevel) => level = newLevel;
}

/// <summary>One series of talents.</summary>
public class TalentSeries(int series)
{
    public int series { get; } = series;
    public List<int> talentSkills { get; } = [];
    public void Add(int id) { if (!talentSkills.Contains(id)) talentSkills.Add(id); }
}

/// <summary>All talents of one job.</summary>
public class TalentTree
{
    /// <summary>Talent type → its series.</summary>
    public Dictionary<int, List<TalentSeries>> talentSeriesDict { get; } = [];

    public void Add(TalentConfig row, int talentId)
    {
        if (!talentSeriesDict.TryGetValue(row.type, out var seriesList)) talentSeriesDict[row.type] = seriesList = [];
        var talentSeries = seriesList.Find(one => one.series == row.series);
        if (talentSeries is null) seriesList.Add(talentSeries = new(row.series));
        talentSeries.Add(talentId);
    }

    public bool TryGetTalents(int type, int series, [NotNullWhen(true)] out List<int>? talents)
    {
        talents = talentSeriesDict.GetValueOrDefault(type)?.Find(one => one.series == series)?.talentSkills;
        return talents is not null;
    }
}
