using Vexal.UI;

/// <summary>A skill learned, or one that took another's place.</summary>
public class H0310_tagRoleSkillChange : GameNetPackBasic
{
    /// <summary><see cref="RemainTime"/>: what is left of the cooldown, in milliseconds.</summary>
    [DWORD] public int OldSkillID, NewSkillID, RemainTime, Proficiency;
}

/// <summary>The hero has learned a skill, or has it at another level now. All that keep skills hear of it.</summary>
public partial class DTC0310_tagRoleSkillChange : DtcBasic<H0310_tagRoleSkillChange>
{
    const float Milliseconds = 1000;
    /// <summary>Skills that only change others.</summary>
    const int SpecialSkill = 2;

    public override void Done(H0310_tagRoleSkillChange change)
    {
        int id = change.NewSkillID;
        PlayerDatas.Instance.skill.OnRoleSkillChange(change);
        if (IsXpSkill(id)) Model<PlayerMainDate>().XpSkill(id, change.RemainTime);
        Model<TreasureSkillModel>().OnReceivePackage(change.OldSkillID, id);
        Model<TalentModel>().UpdateTalentSkill(change.OldSkillID, id);
        Model<SablecrestSkillModel>().OnReceivePackage(change);
        if (PlayerDatas.Instance.hero is { } hero) Rest(hero, id, change.RemainTime / Milliseconds);
        SkillHelper.Instance.BindSkill(id);
    }

    static T Model<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    static bool IsXpSkill(int id) => ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("XpSkillID")?.Numerical1) is { } skills
        && skills.TryGetValue(PlayerDatas.Instance.baseData.Job, out int skill) && skill == id;

    static void Rest(GA_Hero hero, int id, float seconds)
    {
        if (hero.SkillMgr.Get(id) is { } skill) skill.cd = seconds;
        if (SkillConfig.Get(id) is not { } row) return;
        Skill.RaiseRefreshCD(id, seconds, row.CoolDownTime / Milliseconds);
        if (row.FuncType == SpecialSkill) SkillHelper.Instance.OnSpSkillChange(row.SkillTypeID, row.SkillLV);
        InstanceResourcesLoader.PreloadSkillEffect(id);
    }
}

public class H0311_tagDeleteSkill : GameNetPackBasic
{
    [DWORD] public uint SkillID;
}

public class DTC0311_tagDeleteSkill : DtcBasic<H0311_tagDeleteSkill>
{
    public override void Done(H0311_tagDeleteSkill gone)
    {
        ModelCenter.Instance.GetModel<TalentModel>().DeleteTalentSkill((int)gone.SkillID);
        ModelCenter.Instance.GetModel<TreasureSkillModel>().OnDeleteSkill((int)gone.SkillID);
    }
}
