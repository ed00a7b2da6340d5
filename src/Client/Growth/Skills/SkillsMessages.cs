using Vexal.UI;

/// <summary>The skills in the passive slots of all pages.</summary>
public class HB406_tagMCPassiveSet : GameNetPackBasic
{
    [BYTE] public byte PageCnt;
    [Many(nameof(PageCnt))] public tagPassiveSkill[] PassiveSkills;

    public class tagPassiveSkill
    {
        [BYTE] public byte Count;
        [DWORD(nameof(Count))] public uint[] SkillIDList;
    }
}

public class DTCB406_tagMCPassiveSet : DtcBasic<HB406_tagMCPassiveSet>
{
    public override void Done(HB406_tagMCPassiveSet record) => SkillModel.Instance.UpdateEquipPassSkills(record);
}

/// <summary>The page of passive skills that takes effect, counted from 0.</summary>
public class HB407_tagMCPassivePage : GameNetPackBasic
{
    [BYTE] public byte Page;
}

public class DTCB407_tagMCPassivePage : DtcBasic<HB407_tagMCPassivePage>
{
    public override void Done(HB407_tagMCPassivePage record) => SkillModel.Instance.UpdateEquipPassPage(record);
}

/// <summary>The server has changed the skill in one passive slot.</summary>
public class HB408_tagMCPassiveSetAnswer : GameNetPackBasic
{
    [BYTE] public byte Page, Index;
    [DWORD] public uint SkillID;
}

public class DTCB408_tagMCPassiveSetAnswer : DtcBasic<HB408_tagMCPassiveSetAnswer>
{
    public override void Done(HB408_tagMCPassiveSetAnswer record) => SkillModel.Instance.UpdateEquipPassSkill(record);
}

/// <summary>Puts a passive skill into a slot, or empties it.</summary>
[Wrapped(0x03FE)]
public class CB407_tagCMPassiveSet : GameNetPackBasic
{
    [BYTE] public byte Page, Index;
    [DWORD] public uint SkillID;
}

/// <summary>Chooses the page of passive skills that takes effect.</summary>
[Wrapped(0x03FE)]
public class CB408_tagCMPassivePage : GameNetPackBasic
{
    [BYTE] public byte Page;
}

/// <summary>For each main skill: the expert skill in use, and the active level of each of its expert skills.</summary>
public class HA309_tagMCSkillElementInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCSkillElementData[] InfoList;

    public class tagMCSkillElementData
    {
        [DWORD] public uint MainSkillID, ElementSkillID;
        [BYTE] public byte SkillCnt;
        [Many(nameof(SkillCnt))] public tagMCSkillElementActiveData[] ActiveSkill;
    }

    public class tagMCSkillElementActiveData
    {
        [DWORD] public uint SkillID;
        [BYTE] public byte ActiveLV;
    }
}

public class DTCA309_tagMCSkillElementInfo : DtcBasic<HA309_tagMCSkillElementInfo>
{
    public override void Done(HA309_tagMCSkillElementInfo record) => TreasureSkillModel.Instance.OnReceivePackage(record);
}

/// <summary>Activates the next level of an expert skill (DoType 0), or chooses it for use (1).</summary>
[Wrapped(0x03FE)]
public class CA516_tagCMSelectSkillElement : GameNetPackBasic
{
    [DWORD] public uint SkillTypeID;
    [BYTE] public byte DoType;
}

/// <summary>Resets the talent points.</summary>
[Wrapped(0x03FE)] public class CA550_tagCMResetMasterSkill : GameNetPackBasic;

/// <summary>The hero's imprints start to disappear.</summary>
public class HB108_tagMCYinjiStartTime : GameNetPackBasic;

public class DTCB108_tagMCYinjiStartTime : DtcBasic<HB108_tagMCYinjiStartTime>
{
    public override void Done(HB108_tagMCYinjiStartTime record) => YinJiModel.Instance.BeginFadeAway();
}

/// <summary>Upgrades or unlocks a skill or talent.</summary>
public class C0304_tagCAddSkillPoint : GameNetPackBasic
{
    [WORD] public ushort SkillID;
}

/// <summary>Skills of the hero with their remaining cooldown in milliseconds.</summary>
public class HB413_tagMCPlayerSkills : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagSkill[] Skills;

    public class tagSkill
    {
        [DWORD] public uint SkillID, RemainTime, Proficiency;
    }
}

public class DTCB413_tagMCPlayerSkills : DtcBasic<HB413_tagMCPlayerSkills>
{
    /// <summary>Handles each skill like a newly learned one.</summary>
    public override void Done(HB413_tagMCPlayerSkills record)
    {
        var single = new DTC0310_tagRoleSkillChange();
        foreach (var skill in record.Skills ?? [])
            single.Done(new H0310_tagRoleSkillChange
            {
                NewSkillID = (int)skill.SkillID, RemainTime = (int)skill.RemainTime, Proficiency = (int)skill.Proficiency,
                socketType = record.socketType,
            });
    }
}

/// <summary>A newly learned skill, a skill that replaces another one, or the cooldown of a skill that the hero already has.</summary>
public class H0310_tagRoleSkillChange : GameNetPackBasic
{
    /// <summary><see cref="RemainTime"/> is the remaining cooldown in milliseconds.</summary>
    [DWORD] public int OldSkillID, NewSkillID, RemainTime, Proficiency;
}

/// <summary>The hero has learned a skill or its level has changed. Passes the change on to all models that store skills.</summary>
public partial class DTC0310_tagRoleSkillChange : DtcBasic<H0310_tagRoleSkillChange>
{
    const float Milliseconds = 1000;
    /// <summary>Function type of skills that only modify other skills.</summary>
    const int ModifierSkill = 2;

    public override void Done(H0310_tagRoleSkillChange change)
    {
        int id = change.NewSkillID;
        bool hasOnlyNewCooldown = change is { OldSkillID: 0, RemainTime: > 0 } && PlayerDatas.Instance.skill.GetSKillById(id) is not null;
        if (!hasOnlyNewCooldown) Learn(change);
        if (PlayerDatas.Instance.hero is { } hero) SetCooldown(hero, id, change.RemainTime / Milliseconds);
    }

    static void Learn(H0310_tagRoleSkillChange change)
    {
        int id = change.NewSkillID;
        PlayerDatas.Instance.skill.OnRoleSkillChange(change);
        if (IsXpSkill(id)) Model<PlayerMainDate>().XpSkill(id, change.RemainTime);
        Model<TreasureSkillModel>().OnReceivePackage(change.OldSkillID, id);
        Model<TalentModel>().UpdateTalentSkill(change.OldSkillID, id);
        Model<SablecrestSkillModel>().OnReceivePackage(change);
        SkillHelper.Instance.BindSkill(id);
    }

    static T Model<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    static bool IsXpSkill(int id) => ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("XpSkillID")?.Numerical1) is { } skills
        && skills.TryGetValue(PlayerDatas.Instance.baseData.Job, out int skill) && skill == id;

    static void SetCooldown(GA_Hero hero, int id, float seconds)
    {
        if (hero.SkillMgr.Get(id) is { } skill) skill.cd = seconds;
        if (SkillConfig.Get(id) is not { } row) return;
        Skill.RaiseRefreshCD(id, seconds, row.CoolDownTime / Milliseconds);
        if (row.FuncType == ModifierSkill) SkillHelper.Instance.OnSpSkillChange(row.SkillTypeID, row.SkillLV);
        InstanceResourcesLoader.PreloadSkillEffect(id);
    }
}

/// <summary>The hero has lost a skill.</summary>
public class H0311_tagDeleteSkill : GameNetPackBasic
{
    [DWORD] public uint SkillID;
}

public class DTC0311_tagDeleteSkill : DtcBasic<H0311_tagDeleteSkill>
{
    public override void Done(H0311_tagDeleteSkill record)
    {
        TalentModel.Instance.DeleteTalentSkill((int)record.SkillID);
        TreasureSkillModel.Instance.OnDeleteSkill((int)record.SkillID);
    }
}
