namespace Vexal.UI;

/// <summary>Shows a newly unlocked mount or pet, its new level or a new skill.</summary>
public class RidingAndPetActivationWin : CelebrationWin
{
    const int PetAttack = 24;

    Label? m_Title, m_Name, m_MilitaryPowerText, m_SkillText, m_DescribeText;
    UIRect m_PanelSkill, m_SkillGroup;
    PropertyBehaviour?[] m_Properties = [];
    SkillButtonPet?[] m_Skills = [];
    SkillButtonPet m_SkillBtn1;

    static RidingAndPetActivationModel Model => RidingAndPetActivationModel.Instance;
    static MountModel Mounts => MountModel.Instance;

    static bool IsSkill => Model.RidingAndPetActivation1 is RidingAndPetActivation.MountSkillActivates or RidingAndPetActivation.PetSkillActivates;
    static bool IsPet => Model.RidingAndPetActivation1 is RidingAndPetActivation.PetActivation or RidingAndPetActivation.PetSkillActivates;

    protected override void OnPreOpen()
    {
        int id = Model.ActivateID1, rank = Model.Lv;
        m_Title.Write(Language.Get($"Companion_{Model.RidingAndPetActivation1}"));
        string name = IsPet ? UIHelper.AppendColor(PetInfoConfig.Get(id)?.Quality ?? 0, PetInfoConfig.Get(id)?.Name ?? "", true)
            : UIHelper.AppendColor(HorseConfig.Get(id)?.Quality ?? 0, HorseConfig.Get(id)?.Name ?? "", true);
        m_Name.Write(IsSkill ? $"{name} · {Language.Get("Companion_Rank", rank)}" : name);
        var attributes = Model.RidingAndPetActivation1 switch
        {
            RidingAndPetActivation.MountActivation => Mounts.GetMountAttrAddDict(id),
            RidingAndPetActivation.MountRankUp when HorseLVUpConfig.Get(Mounts.HorseLV) is { } step =>
                step.LVAttrType.Zip(step.LVAttrValue).ToDictionary(static one => one.First, static one => one.Second),
            RidingAndPetActivation.PetActivation => new() { [PetAttack] = PetModel.GetAttack(id, 1) },
            _ => [],
        };
        foreach (var (row, i) in m_Properties.Select(static (row, i) => (row, i)))
        {
            row.SetActive(i < attributes.Count);
            if (i < attributes.Count) row.IfAlive()?.DisplayUpper(attributes.ElementAt(i).Key, attributes.ElementAt(i).Value);
        }
        ShowSkills(id, rank);
        m_MilitaryPowerText.Write($"+{GetFightPower(id, rank, attributes)}");
    }

    static int GetFightPower(int id, int rank, Dictionary<int, int> attributes) => Model.RidingAndPetActivation1 switch
    {
        RidingAndPetActivation.MountActivation => Mounts.GetMountSkinFightPower(id),
        RidingAndPetActivation.PetActivation => PetAttributeMethods.GetFightPower(id, 1),
        RidingAndPetActivation.PetSkillActivates => PetAttributeMethods.GetFightPower(id, rank) - PetAttributeMethods.GetFightPower(id, rank - 1),
        RidingAndPetActivation.MountSkillActivates => SkillConfig.Get(Model.SkillID1)?.FightPower ?? 0,
        _ => UIHelper.GetFightPower(attributes),
    };

    void ShowSkills(int id, int rank)
    {
        var pet = Model.RidingAndPetActivation1 == RidingAndPetActivation.PetActivation ? PetInfoConfig.Get(id) : null;
        m_SkillGroup.SetActive(pet is not null);
        for (int i = 0; i < m_Skills.Length; i++)
        {
            m_Skills[i].SetActive(i < pet?.SkillID.Length);
            if (i < pet?.SkillID.Length)
                m_Skills[i].IfAlive()?.SetModel(pet.SkillID[i], pet.SkillUnLock[i], pet.SkillUnLock[i] <= 1, id, SkillButtonPet.SkillType.PetSkill,
                    isAll: false);
        }
        m_PanelSkill.SetActive(IsSkill);
        if (!IsSkill || SkillConfig.Get(Model.SkillID1) is not { } skill) return;
        m_SkillBtn1.IfAlive()?.SetModel(skill.SkillID, rank, isUnlock: true, id, IsPet ? SkillButtonPet.SkillType.PetSkill
            : SkillButtonPet.SkillType.MountSkill, isAll: false);
        m_SkillText.Write(skill.SkillName);
        m_DescribeText.Write(skill.Description);
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.FindBelow<ModelView>(true) is not { } stage) return;
        if (IsPet) UI3DModelExhibition.InstanceClone1.ShowNPC(stage, new() { npcId = Model.ActivateID1 });
        else if (HorseConfig.Get(Model.ActivateID1) is { } mount) UI3DModelExhibition.InstanceClone1.ShowHourse(mount.Model, stage);
        UI3DModelExhibition.InstanceClone1.Dance();
    }

    protected override void OnPreClose()
    {
        UI3DModelExhibition.InstanceClone1.StopShow();
        if (IsSkill) WindowCenter.Instance.Open<FlySkillIconWin>(forceSync: true);
    }
}
