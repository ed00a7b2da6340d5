namespace Vexal.UI;

/// <summary>One place of the skill bar: 1 to 8 as the player laid them out, 0 for the roll.</summary>
public partial class SkillButton : Component, ITakesClick
{
    const int Roll = 190;

    /// <summary>How to win a skill for each place.</summary>
    static readonly string[] unlocks =
    [
        "Skill1Btn_Unlock", "Skill2Btn_Unlock", "Skill3Btn_Unlock", "Skill4Btn_Unlock", "Skill5Btn_Unlock", "Skill6Btn_Unlock", "Skill7Btn_Unlock", "SkillXpBtn_Unlock",
    ];

    public int m_Index;
    ImageEx m_Icon;
    Picture m_CoolDownMask;
    Label m_CoolDown;
    TreeObject m_Locked;

    /// <summary>0 when the place is empty.</summary>
    public int skillId { get; private set; }

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    /// <summary>What the bar has for this place.</summary>
    public void Initialize()
    {
        var known = PlayerDatas.Instance.skill;
        skillId = (m_Index == 0 ? known.GetSKillById(Roll) : known.GetQuickSkillByPos(m_Index - 1))?.id ?? 0;
        m_Locked.Active = skillId == 0;
        m_Icon.Owner.Active = skillId != 0;
        if (SkillConfig.Get(skillId) is { } row) m_Icon.SetSprite(row.IconName);
        ShowRest();
    }

    protected override void OnLateStep() => ShowRest();

    void ShowRest()
    {
        var skill = skillId == 0 ? null : Hero?.SkillMgr.Get(skillId);
        float rest = skill?.cd ?? 0, whole = (skill?.skillInfo.config?.CoolDownTime ?? 0) * 0.001f;
        m_CoolDownMask.Fill = whole > 0 ? rest / whole : 0;
        m_CoolDown.Text = rest > 1 ? $"{MathF.Ceiling(rest)}" : "";
    }

    void ITakesClick.OnClick(PointerEvent at) => Use();

    /// <summary>By a press or by its key.</summary>
    public void Use()
    {
        if (skillId == 0)
        {
            if (m_Index > 0) SysNotifyMgr.Instance.ShowTip(unlocks[m_Index - 1]);
        }
        else if (Hero is { } hero)
        {
            if (hero.SkillMgr.Get(skillId) is { cd: > 0 }) SysNotifyMgr.Instance.ShowTip("SkillBtn_CD");
            else hero.CastSkill(skillId);
        }
    }
}
