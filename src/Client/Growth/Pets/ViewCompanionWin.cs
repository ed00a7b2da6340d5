namespace Vexal.UI;

/// <summary>Shows another player's mounts or pets with their skills, and the total attributes that they give.</summary>
public abstract class ViewCompanionWin : Window
{
    protected readonly record struct CompanionInfo(int Id, int Level, string Name, string Icon, int Quality, bool IsFull, List<int> Skills);

    ViewCompanionPage? m_Page;
    List<CompanionInfo> all = [];
    int selected;

    protected static RoleParticularModel Model => RoleParticularModel.Instance;
    protected abstract SkillButtonPet.SkillType SkillKind { get; }
    protected abstract List<CompanionInfo> Read(RoleParticularModel.RolePlusData data);
    protected abstract int GetUnlockLevel(int id, int skill);
    protected abstract int GetListedSkill(int skill);
    protected abstract void ShowModel(int id, TexturePicture stage);
    protected abstract Dictionary<int, int> GetAttributes(RoleParticularModel.RolePlusData data);
    protected abstract int GetFightPower(RoleParticularModel.RolePlusData data);
    /// <summary>Text below the name.</summary>
    protected virtual string GetStateText(CompanionInfo companionInfo) =>
        Language.Get(companionInfo.IsFull ? "Z1020" : "Companion_Rank", companionInfo.Level);
    /// <summary>Additional text about all companions, or empty.</summary>
    protected virtual string GetExtraText(RoleParticularModel.RolePlusData data) => "";

    protected override void AddListeners()
    {
        if (m_Page.IfAlive() is not { } page) return;
        page.close.AddListener(CloseClick);
        page.m_Stone.AddListener(() =>
        {
            Model.viewPetStone = SkillKind == SkillButtonPet.SkillType.PetSkill;
            WindowCenter.Instance.Open<ViewPetHorseStoneWin>();
        });
        if (page.m_Controller.IfAlive() is { } list) list.OnRefreshCell += FillCell;
    }

    protected override void OnPreOpen()
    {
        if (m_Page.IfAlive() is not { } page) return;
        if (Model.GetViewPlayerData(Model.viewPlayer)?.rolePlusData is not { } data) return;
        all = Read(data);
        if (page.m_Controller.IfAlive() is { } list)
        {
            list.Refresh();
            for (int i = 0; i < all.Count; i++) list.AddCell(ScrollerDataType.Header, i);
            list.Restart();
        }
        page.m_FightPower.Write($"{GetFightPower(data)}");
        page.m_Word.Write(GetExtraText(data));
        var attributes = GetAttributes(data);
        for (int i = 0; i < page.m_Propertys.Length; i++)
        {
            page.m_Propertys[i].SetActive(i < attributes.Count);
            if (i < attributes.Count) page.m_Propertys[i].IfAlive()?.DisplayUpper(attributes.ElementAt(i).Key, attributes.ElementAt(i).Value);
        }
        page.m_AllSkills.IfAlive()?.Show(all.SelectMany(one => one.Skills.Where(skill => one.Level >= GetUnlockLevel(one.Id, skill)))
            .Select(GetListedSkill).Distinct(), SkillKind, static _ => true);
        Select(0);
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void FillCell(ScrollerDataType type, CellView cell)
    {
        var companionInfo = all[cell.index];
        int index = cell.index;
        (cell as CompanionRow)?.Display(companionInfo.Name, companionInfo.Icon, companionInfo.Quality,
            GetStateText(companionInfo), "", isOwn: true, selected == index, 0, () => Select(index));
    }

    void Select(int index)
    {
        selected = index;
        if (m_Page.IfAlive() is not { } page) return;
        page.m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
        if (all.Count == 0) return;
        var companionInfo = all[index];
        page.m_Name.Write(UIHelper.AppendColor(companionInfo.Quality, companionInfo.Name, true));
        page.m_Level.Write(GetStateText(companionInfo));
        if (page.m_RawModel.IfAlive() is { } stage) ShowModel(companionInfo.Id, stage);
        UI3DModelExhibition.Instance.Dance();
        for (int i = 0; i < page.m_Skills.Length; i++)
        {
            page.m_Skills[i].SetActive(i < companionInfo.Skills.Count);
            if (i >= companionInfo.Skills.Count) continue;
            int unlock = GetUnlockLevel(companionInfo.Id, companionInfo.Skills[i]);
            page.m_Skills[i].IfAlive()?.SetModel(companionInfo.Skills[i], unlock, companionInfo.Level >= unlock, companionInfo.Id, SkillKind,
                isAll: false);
        }
    }
}

/// <summary>Page content shared by the windows for another player's mounts and pets.</summary>
public class ViewCompanionPage : Component
{
    internal ScrollerController? m_Controller;
    internal Label? m_Name, m_Level, m_FightPower, m_Word;
    internal TexturePicture? m_RawModel;
    internal PropertyBehaviour?[] m_Propertys = [];
    internal SkillButtonPet?[] m_Skills = [];
    /// <summary>Skills that any of the companions has learned.</summary>
    internal CompanionSkills? m_AllSkills;
    internal PressButton? m_Stone, close;
}
