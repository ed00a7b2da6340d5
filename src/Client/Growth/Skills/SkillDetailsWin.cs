namespace Vexal.UI;

/// <summary>Small window with a skill's effect and source.</summary>
public class SkillDetailsWin : Window
{
    const float Milliseconds = 1000;

    ImageEx m_SkillIcon;
    Label m_SkillInfo1, m_SkillInfo2, m_FightPower;
    UIRect m_ContainerDescription, m_ContaienrFightPower;
    Label?[] m_Descriptions = [];

    protected override void OnPreOpen()
    {
        var row = SkillDetails.skillConfig;
        m_SkillIcon.SetSprite(row?.IconName ?? "");
        var (first, second) = row is null ? ("", "") : GetHeading(row);
        m_SkillInfo1.Write(first);
        m_SkillInfo2.Write(second);
        for (int i = 0; i < m_Descriptions.Length; i++)
        {
            var text = SkillDetails.skillDescriptions.ElementAtOrDefault(i) ?? "";
            m_Descriptions[i].SetActive(text != "");
            m_Descriptions[i].Write(text);
        }
        m_ContaienrFightPower.SetActive(SkillDetails.fightPower > 0);
        m_FightPower.Write($"+{SkillDetails.fightPower}");
    }

    static (string First, string Second) GetHeading(SkillConfig row) => SkillDetails.sourceType switch
    {
        SkillDetails.SkillSourceType.GodWeaponSkill or SkillDetails.SkillSourceType.BlastFurnace => (SkillDetails.skillSource, row.SkillName),
        SkillDetails.SkillSourceType.PetSkill or SkillDetails.SkillSourceType.MountSkill or SkillDetails.SkillSourceType.ViewHorsePet =>
            (row.SkillName, row.CoolDownTime < 1 ? "" : Language.Get("L1065", Numbers.Text(row.CoolDownTime / Milliseconds))),
        SkillDetails.SkillSourceType.DogzSkill => (row.SkillName, Language.Get("PlayerDetail_Level", row.SkillLV)),
        _ => (row.SkillName, ""),
    };
}

/// <summary>A clickable skill icon for use in other windows.</summary>
[PublicApi] public class SkillBehaviour : Component
{
    ImageEx? m_SkillIcon;
    PressButton? m_SkillButton;
    Label? m_SkillName, m_SkillDescription;
    int skillId;

    public event Action<int>? onClick;

    protected override void OnCreated() => m_SkillButton.AddListener(OnClick);

    public void Display(int id)
    {
        skillId = 0;
        if (SkillConfig.Get(id) is not { } row) return;
        skillId = id;
        m_SkillIcon.SetSprite(row.IconName);
    }

    /// <summary>Shows a newly learned skill with its name and description.</summary>
    [PublicApi] public void DisplayNewGot(int id)
    {
        Display(id);
        if (SkillConfig.Get(id) is not { } row) return;
        m_SkillName.Write(row.SkillName);
        m_SkillDescription.Write(UIHelper.ReplaceNewLine(row.Description), UIHelper.GetUIColor(TextColType.LightYellow));
    }

    void OnClick()
    {
        if (skillId == 0) return;
        if (ActivateShow.activateType == ActivateShow.ActivateFunc.GodWeapon
            && GodWeaponConfig.GetConfigs(ActivateShow.godWeaponType)?.Find(one => one.SkillID == skillId) is { } weapon)
            SkillDetails.ShowSkillDetails(weapon.SkillID, SkillDetails.SkillSourceType.GodWeaponSkill, 0, [weapon.Name, ""]);
        onClick?.Invoke(skillId);
    }
}
