namespace Vexal.UI;

/// <summary>A skill with consecutive ids for its levels. The first level's id is also the skill type.</summary>
public abstract class LeveledSkill(int id)
{
    protected int Id { get; } = id;
    /// <summary>Current level, or 0 if the hero hasn't learned the skill.</summary>
    public int level { get; protected set; }
    public int maxLevel { get; } = SkillConfig.Get(id)?.SkillMaxLV ?? 0;

    public SkillConfig? GetSkillConfig(int level) => SkillConfig.Get(level > 0 ? Id + level - 1 : Id);
    public virtual void Reset() => level = 0;

    protected bool TrySetLevel(SkillConfig newRow)
    {
        if (newRow.SkillTypeID != Id) return false;
        level = newRow.SkillLV;
        return true;
    }
}

/// <summary>One expert skill, a variant of a main skill.</summary>
public class TreasurePotential : LeveledSkill
{
    public int id => Id;
    /// <summary>Hero level from which it can be activated.</summary>
    public int limitLevel { get; }
    /// <summary>Lit if it can be activated now.</summary>
    public Redpoint activeRedpoint { get; }

    public TreasurePotential(int id, int level, int limitLevel, int parentRedpoint) : base(id)
    {
        (this.level, this.limitLevel) = (level, limitLevel);
        activeRedpoint = new(parentRedpoint, TreasureSkillModel.CreateRedpointId());
    }

    public void Refresh(int newSkillId) { if (SkillConfig.Get(newSkillId) is { } row) TrySetLevel(row); }
}

/// <summary>An upgradable skill with its expert skills.</summary>
public class TreasureSkill : LeveledSkill
{
    public int skillId => Id;
    /// <summary>
    /// Red points for the skill's cell, its upgrade button, its expert skills, and the choice of an expert skill while none is in use.
    /// </summary>
    public Redpoint redpoint { get; }
    public Redpoint levelUpRedpoint { get; }
    public Redpoint expertRedpoint { get; }
    public Redpoint expertSelectRedpoint { get; }
    public List<TreasurePotential> potentials { get; } = [];

    public TreasureSkill(int skillId) : base(skillId)
    {
        redpoint = new(TreasureSkillModel.TabRedpointId, TreasureSkillModel.CreateRedpointId());
        levelUpRedpoint = new(SkillModel.ActiveRedpointId, TreasureSkillModel.CreateRedpointId());
        expertRedpoint = new(redpoint.id, TreasureSkillModel.CreateRedpointId());
        expertSelectRedpoint = new(expertRedpoint.id, TreasureSkillModel.CreateRedpointId());
    }

    public void Refresh(int newSkillId)
    {
        if (SkillConfig.Get(newSkillId) is { } row && !TrySetLevel(row)) potentials.Find(one => one.id == row.SkillTypeID)?.Refresh(newSkillId);
    }

    public override void Reset()
    {
        base.Reset();
        foreach (var expertSkill in potentials) expertSkill.Reset();
    }
}

/// <summary>The level of a treasure, and whether it is still locked.</summary>
[PublicApi] public struct TreasureSkillData(int treasureLv, bool islock)
{
    public int treasureLv = treasureLv;
    public bool islock = islock;
}
