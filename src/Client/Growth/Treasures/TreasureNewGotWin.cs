namespace Vexal.UI;

/// <summary>Shows a new treasure. Afterwards its icon flies to the button for treasures.</summary>
public class TreasureNewGotWin : CelebrationWin
{
    Label m_Name, m_Story, m_SkillName, m_SkillText;
    Picture m_SkillIcon;
    UIRect m_Skill, m_Content;
    FunctionUnlockFlyObjectTarget m_Corner;
    PropertyBehaviour?[] m_Properties = [];
    FunctionUnlockFlyObject? flyingIcon;

    static TreasureModel Model => TreasureModel.Instance;
    static int Treasure => Model.newGotTreasureId;

    protected override void OnPreOpen()
    {
        flyingIcon = null;
        m_Content.SetActive(true);
        if (!Model.TryGetTreasure(Treasure, out var treasure)) return;
        m_Name.Write(treasure.Row?.Name ?? "");
        m_Story.Write(treasure.Row?.Story ?? "");
        var skill = SkillConfig.Get(treasure.skillId);
        m_Skill.SetActive(skill is not null);
        m_SkillIcon.SetSprite(skill?.IconName ?? "");
        m_SkillName.Write(skill?.SkillName ?? "");
        m_SkillText.Write(skill?.Description ?? "");
        var attributes = KingTreasureModel.Instance.GetOwnDivision(Treasure)?.basePropertys
            ?? treasure.treasureStages.Find(static stage => stage.unlockType == TreasureStageUnlock.Property)?.propertyDict;
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < attributes?.Count);
            if (i < attributes?.Count) m_Properties[i].IfAlive()?.DisplayUpper(attributes.GetAt(i).Key, attributes.GetAt(i).Value);
        }
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.FindBelow<ModelView>(true) is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(Treasure, stage);
    }

    protected override bool ClosesByItself => true;

    /// <summary>Starts the icon's flight to the button for treasures, or to the screen's corner if the button isn't visible.</summary>
    protected override void OnConfirmed()
    {
        if (flyingIcon is not null) return;
        if (FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At) is not { } icon) { CloseClick(); return; }
        flyingIcon = icon;
        m_Content.SetActive(false);
        var button = WindowCenter.Instance.Get<MainInterfaceWin>()?.Owner.FindDeep("Container_Treasure");
        var target = button is { IsActiveInTree: true } ? button.FindBelow<FunctionUnlockFlyObjectTarget>(true) : null;
        FunctionUnlockFlyObjectTargetCenter.Register(FunctionUnlockType.Treasure, [Treasure], target ?? m_Corner);
        if (Model.TryGetTreasure(Treasure, out var treasure) && treasure.skillId != 0) icon.SetContent(Treasure, treasure.skillId);
        else icon.SetContent(FunctionUnlockType.Treasure, Treasure);
        icon.Begin(CloseClick);
    }

    /// <summary>
    /// Clears the shown treasure before the window's close event, so that its listeners can show the next one. If a logout has closed the window
    /// before the player did, the treasure is shown again after the next login.
    /// </summary>
    protected override void OnPreClose()
    {
        UI3DTreasureExhibition.Instance.Stop();
        flyingIcon.IfAlive()?.Owner.Destroy();
        if (flyingIcon is not null || GameNetSystem.Instance.netState != GameNetSystem.NetState.NerverConnect) Model.newGotTreasureId = 0;
    }
}
