namespace Vexal.UI;

/// <summary>
/// Mission window of large battles, with two tabs. The first has the goals. The second has a ranking or the achievements, depending on the map.
/// </summary>
public class DungeonMultipleTaskWin : Window
{
    const float GoalsHeight = 233, AchievementsHeight = 204;

    /// <summary>Colours and opacity of selected and unselected tabs.</summary>
    Tint selectTextColor, unSelectTextColor;
    float selectAlpha = 1, unselectAlpha = 0.45f;
    TreeObject m_ContainerTitle;
    Label m_TitleTxt, firstlyTaskBtnText, secondaryTaskBtnText;
    PressButton firstlyTaskBtn, secondaryTaskBtn;
    UIRect contentRt, m_ImgBGRt;
    TreeObject? firstlyTaskTarget, secondaryTaskTarget;
    string firstlyTaskPrefabName = "", secondaryTaskPrefabName = "";

    static int MapId => PlayerDatas.Instance.baseData.MapID;

    protected override void AddListeners()
    {
        firstlyTaskBtn.AddListener(ChooseFirst);
        secondaryTaskBtn.AddListener(ChooseSecond);
    }

    protected override void OnPreOpen()
    {
        m_ContainerTitle.Active = MapId == MapIds.GuildWar;
        m_ImgBGRt.SetActive(MapId == MapIds.OldBattlefield);
        if (MapId == MapIds.GuildWar) m_TitleTxt.Text = Language.Get("FamilyMatchName");
        (firstlyTaskPrefabName, secondaryTaskPrefabName, var first, var second) = MapId switch
        {
            MapIds.OldBattlefield => ("Container_DungeonTarget", "Container_AchieveTarget", "AncientBattle", "AncientTarget"),
            MapIds.GuildWar => ("Container_FairyLeagueResource", "Container_IntegralRank", "FairyLeagueResourceTitle", "IntergralRankTitle"),
            MapIds.GuardSky => ("Container_DungeonTarget", "Container_DamageRank", "GuardTheEmperor1", "GuardSkyRankTitle"),
            _ => ("", "", "", ""),
        };
        (firstlyTaskBtnText.Text, secondaryTaskBtnText.Text) = (GetText(first), GetText(second));
        ChooseFirst();
    }

    static string GetText(string key) => key.Length > 0 ? Language.Get(key) : "";

    protected override void OnPreClose()
    {
        ReleasePart(ref firstlyTaskTarget, firstlyTaskPrefabName);
        ReleasePart(ref secondaryTaskTarget, secondaryTaskPrefabName);
    }

    void ChooseFirst()
    {
        if (firstlyTaskTarget is not null) return;
        ReleasePart(ref secondaryTaskTarget, secondaryTaskPrefabName);
        firstlyTaskTarget = CreatePart(firstlyTaskPrefabName);
        if (MapId is MapIds.OldBattlefield or MapIds.GuardSky)
        {
            firstlyTaskTarget?.FindBelow<DungeonTargetBehaviour>(true)?.Init(MapId, 0);
            m_ImgBGRt.Height = GoalsHeight;
        }
        UpdateTabs(true);
    }

    void ChooseSecond()
    {
        if (secondaryTaskTarget is not null) return;
        ReleasePart(ref firstlyTaskTarget, firstlyTaskPrefabName);
        secondaryTaskTarget = CreatePart(secondaryTaskPrefabName);
        if (MapId == MapIds.OldBattlefield)
        {
            secondaryTaskTarget?.FindBelow<AchieveTargetBehaviour>(true)?.Init(MapId);
            m_ImgBGRt.Height = AchievementsHeight;
        }
        else if (MapId == MapIds.GuardSky) secondaryTaskTarget?.FindBelow<DungeonRankBehaviour>(true)?.Init(MapId);
        UpdateTabs(false);
    }

    TreeObject? CreatePart(string name)
    {
        if (name.Length == 0 || !UILoader.HasPrefab(name)) return null;
        if (GameObjectPoolManager.Instance.RequestPool(UILoader.LoadPrefab(name))?.Request() is not { } part) return null;
        part.At.SetParentEx(contentRt.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        part.Active = true;
        return part;
    }

    static void ReleasePart(ref TreeObject? part, string name)
    {
        if (part.IfAlive() is { } live)
        {
            live.Active = false;
            GameObjectPoolManager.Instance.ReleaseGameObject(UILoader.LoadPrefab(name), live);
        }
        part = null;
    }

    void UpdateTabs(bool first)
    {
        SetTabStyle(firstlyTaskBtn, firstlyTaskBtnText, first);
        SetTabStyle(secondaryTaskBtn, secondaryTaskBtnText, !first);
    }

    void SetTabStyle(PressButton tab, Label label, bool isSelected)
    {
        if (tab.Get<Picture>() is { } background) background.Colour = background.Colour.WithAlpha(isSelected ? selectAlpha : unselectAlpha);
        label.Colour = isSelected ? selectTextColor : unSelectTextColor;
    }
}
