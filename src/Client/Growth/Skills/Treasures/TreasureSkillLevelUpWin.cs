namespace Vexal.UI;

/// <summary>Upgrades a skill. Shows the next level's effect and cost.</summary>
public class TreasureSkillLevelUpWin : Window
{
    const float Milliseconds = 1000;

    Label m_SkillName, m_SkillLevel, m_SkillLevelNext, m_SkillCoolDown, m_SkillDesc, m_ItemCount;
    ImageEx m_SkillIcon;
    ItemBehaviour m_Item;
    PressButton? m_LevelUp;

    /// <summary>Skill to show. Must be set before the window opens.</summary>
    public static int skillId { get; set; }

    static TreasureSkillModel Model => TreasureSkillModel.Instance;
    static PackModel Packs => PackModel.Instance;
    static SkillConfig? Next => Model.TryGetSkill(skillId, out var skill) ? skill.GetSkillConfig(skill.level + 1) : null;

    protected override void AddListeners() => m_LevelUp.AddListener(LevelUp);

    protected override void OnPreOpen()
    {
        Display();
        Model.treasureSkillRefresh += TreasureSkillRefresh;
        Packs.refreshItemCountEvent += OnItemCountRefresh;
    }

    protected override void OnPreClose()
    {
        Model.treasureSkillRefresh -= TreasureSkillRefresh;
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
    }

    void Display()
    {
        if (!Model.TryGetSkill(skillId, out var skill) || Next is not { } next) return;
        m_SkillIcon.SetSprite(next.IconName);
        m_SkillName.Write(next.SkillName);
        m_SkillLevel.Write($"{skill.level}");
        m_SkillLevelNext.Write($"{skill.level + 1}");
        m_SkillCoolDown.Write(next.CoolDownTime == 0 ? "" : Language.Get("L1065", (int)(next.CoolDownTime / Milliseconds)));
        string now = skill.GetSkillConfig(skill.level) is { } present
            ? Language.Get("SkillRaise_Now", UIHelper.ReplaceNewLine(present.Description)) + "\n" : "";
        m_SkillDesc.Write(now + Language.Get("SkillRaise_Effect", skill.level + 1, UIHelper.ReplaceNewLine(next.Description)));
        m_Item.IfAlive()?.SetItem(next.ExAttr4, 1);
        DisplayCount(next);
    }

    void DisplayCount(SkillConfig next)
    {
        int owned = Packs.GetItemCountByID(PackType.Item, next.ExAttr4, true);
        m_ItemCount.Write($"{UIHelper.AppendColor(owned < next.ExAttr5 ? TextColType.Red : TextColType.Green, $"{owned}", true)} / {next.ExAttr5}");
        // Without the items, a press shows where to get them.
        m_LevelUp.SetCaption(Language.Get(owned < next.ExAttr5 ? "WorldBoss_GetItem" : "Skill_Raise"));
    }

    void LevelUp()
    {
        if (Model.TryLevelUpTreasureSkill(skillId, out int error))
        {
            if (Model.levelUpGuard.TryBegin()) GameNetSystem.Instance.SendInfo(new C0304_tagCAddSkillPoint { SkillID = (ushort)skillId });
        }
        else if (error == TreasureSkillModel.MissingItems && Next is { } next) ItemTipUtility.Show(next.ExAttr4);
    }

    void TreasureSkillRefresh(int id)
    {
        if (id != skillId || !Model.TryGetSkill(id, out var skill)) return;
        if (skill.level >= skill.maxLevel)
        {
            WindowCenter.Instance.Close<TreasureSkillLevelUpWin>();
            return;
        }
        Display();
    }

    /// <summary>Refreshes the shown item count.</summary>
    void OnItemCountRefresh(PackType type, int index, int item)
    {
        if (type == PackType.Item && Next is { } next && next.ExAttr4 == item) DisplayCount(next);
    }
}
