namespace Vexal.UI;

/// <summary>Shows a new or upgraded realm, god weapon or skill with its attributes. At the end, the icon of a new skill flies to its place.</summary>
public class RealmPropertyUpWin : CelebrationWin
{
    Picture m_TitleIcon;
    Label? m_Title, m_Level, m_FightPower;
    PropertyCompareBehaviour?[] m_Properties = [];
    UIRect m_ContainerSkills, m_ContainerPower;
    Picture?[] m_SkillIcons = [];
    FunctionUnlockFlyObject? flyObject;
    bool isFlying;

    static ActivateShow.ActivateFunc Kind => ActivateShow.activateType;

    protected override void OnPreOpen()
    {
        isFlying = false;
        m_TitleIcon.SetSprite(ActivateShow.titleIconKey);
        bool isSkillOfKnownWeapon = Kind == ActivateShow.ActivateFunc.GodWeapon && ActivateShow.beforeLv > 0;
        m_Title.Write(Language.Get(isSkillOfKnownWeapon ? "PropertyUp_NewSkill" : $"PropertyUp_{Kind}"));
        bool hasLevels = Kind is ActivateShow.ActivateFunc.Realm or ActivateShow.ActivateFunc.GodWeapon;
        m_Level.Write(!hasLevels ? "" : Kind == ActivateShow.ActivateFunc.Realm
            ? $"{UIHelper.GetRealmName(ActivateShow.beforeLv, true, true)} → {UIHelper.GetRealmName(ActivateShow.currentLv, true, true)}"
            : ActivateShow.beforeLv > 0 ? Language.Get("PropertyUp_Levels", ActivateShow.beforeLv, ActivateShow.currentLv)
            : Language.Get("PropertyUp_Level", ActivateShow.currentLv));
        DrawProperties(hasLevels ? ActivateShow.propertyCompares : []);
        m_ContainerPower.SetActive(ActivateShow.fightPower > 0);
        m_FightPower.Write($"+{ActivateShow.fightPower}");
        var skills = Kind == ActivateShow.ActivateFunc.Realm ? [] : ActivateShow.skills;
        m_ContainerSkills.SetActive(skills.Count > 0);
        for (int i = 0; i < m_SkillIcons.Length; i++)
        {
            m_SkillIcons[i].IfAlive()?.Owner.At.Parent?.Owner.Active = i < skills.Count;
            if (i < skills.Count) m_SkillIcons[i].SetSprite(SkillConfig.Get(skills[i])?.IconName ?? "");
        }
    }

    void DrawProperties(List<ActivateShow.PropertyCompare> properties)
    {
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < properties.Count);
            if (i < properties.Count) m_Properties[i].IfAlive()?.Display(properties[i].key, properties[i].beforeValue, properties[i].currentValue);
        }
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.FindBelow<ModelView>(true) is { } stage)
            UI3DModelExhibition.InstanceClone1.ShowPlayer(stage, PlayerDatas.Instance.baseData.Job, isDialogue: false);
    }

    /// <summary>Starts the icon's flight. The window also closes if the icon can't be created, because queued windows wait for it.</summary>
    protected override void OnConfirmed()
    {
        if (isFlying) return;
        if (Kind == ActivateShow.ActivateFunc.Realm || ActivateShow.skills.Count == 0) { CloseClick(); return; }
        isFlying = true;
        ActivateShow.PrepareSkillFly();
        flyObject = FunctionUnlockFlyObject.Create("SkillUnlockFlyObject", At);
        if (flyObject.IfAlive() is not { } icon) { OnIconLanded(); return; }
        icon.SetContent(FunctionUnlockType.Skill, ActivateShow.skills[0]);
        icon.Begin(OnIconLanded);
    }

    void OnIconLanded()
    {
        ActivateShow.CompleteSkillFly();
        CloseClick();
    }

    protected override void OnPreClose()
    {
        flyObject.IfAlive()?.Owner.Destroy();
        flyObject = null;
        UI3DModelExhibition.InstanceClone1.StopShow();
    }
}
