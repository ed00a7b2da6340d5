namespace Vexal.UI;

/// <summary>The skill shown by a cell, with access to the cell's elements.</summary>
public class SkillData(SkillCell cell)
{
    public int skillId { get; private set; }
    public SkillConfig? skillCfg { get; private set; }

    public Picture? m_LockImg => cell.m_LockImg;
    public Picture? m_SelectImg => cell.m_SelectImg;
    public PressButton? m_SkillBtn => cell.m_SkillBtn;
    public Label? m_SkillNameTxt => cell.m_SkillNameTxt;

    /// <param name="id">Skill id, or 0 for none.</param>
    public void SetSkillData(int id)
    {
        skillId = id;
        cell.m_SkillIcon.SetActive(id != 0);
        if (id == 0 || SkillConfig.Get(id) is not { } row) return;
        skillCfg = row;
        cell.m_SkillIcon.SetSprite(row.IconName);
        cell.m_SkillNameTxt.Write(row.SkillName);
        cell.m_SkillSourceTxt.Write(row.Skillsource);
    }

    /// <summary>Draws the icon in grey if the hero hasn't learned the skill.</summary>
    public void SetActive(bool active)
    {
        if (cell.m_SkillIcon.IfAlive() is { } icon) icon.gray = !active;
        if (cell.m_BottomImg.IfAlive() is { } ground) ground.gray = !active;
    }
}

/// <summary>A skill in a list or on the skill bar. A click selects it, a long press starts dragging it.</summary>
public class SkillCell : Component, ITakesDown, ITakesUp, ITakesExit
{
    internal Picture m_LockImg, m_SelectImg;
    internal Label? m_SkillNameTxt, m_SkillSourceTxt;
    internal ImageEx m_BottomImg, m_SkillIcon;
    Label m_LevelTxt;
    RedpointBehaviour m_Redpoint;

    internal PressButton? m_SkillBtn => Get<PressButton>();
    bool onPress;
    float m_Time;

    public SkillData skillData => field ??= new(this);

    static SkillModel Model => SkillModel.Instance;
    static TreasureSkillModel TreasureSkills => TreasureSkillModel.Instance;
    static PlayerSkillDatas Learned => PlayerDatas.Instance.skill;

    public void Refresh(int skillId)
    {
        bool learned = Learned.GetSKillById(skillId) is not null;
        skillData.SetSkillData(skillId);
        m_SelectImg.SetActive(skillId == Model.presentSltSkillID);
        m_LockImg.SetActive(!learned);
        skillData.SetActive(learned);
        m_SkillBtn.SetListener(OnClickSkill);
        if (skillData.skillCfg is not { } row) return;
        m_LevelTxt.Write(learned ? $"{row.SkillLV}" : Language.Get("SkillLearnedAt", row.LearnLVReq));
        if (m_Redpoint.IfAlive() is { } dot && TreasureSkills.TryGetSkill(row.SkillTypeID, out var treasureSkill))
            dot.redpointId = treasureSkill.levelUpRedpoint.id;
    }

    public void OnClickSkill()
    {
        Model.presentSltSkillID = skillData.skillId;
        Model.RefreshSltSkill();
    }

    void ITakesDown.OnDown(PointerEvent at)
    {
        if (Model.skillDraging || Learned.GetSKillById(skillData.skillId) is null) return;
        OnClickSkill();
        onPress = true;
    }

    void ITakesUp.OnUp(PointerEvent at) => CancelPress();
    void ITakesExit.OnExit(PointerEvent at) => CancelPress();
    void CancelPress() => (onPress, m_Time) = (false, 0);

    protected override void OnLateStep()
    {
        if (!onPress || (m_Time += Clocks.Step) <= Model.onDragDelay) return;
        (Model.skillDragId, Model.skillDraging) = (skillData.skillId, true);
        CancelPress();
    }
}

/// <summary>One slot of the skill bar.</summary>
public class SkillBarCell : SkillCell;

/// <summary>A passive skill in the list.</summary>
public class PassiveCell : SkillCell;

/// <summary>A slot for a passive skill. It plays an effect when it was just unlocked.</summary>
public class PassiveHole : SkillCell
{
    UIEffect m_Effect;
    internal void PlayUnlockEffect() => m_Effect.IfAlive()?.Play();
}
