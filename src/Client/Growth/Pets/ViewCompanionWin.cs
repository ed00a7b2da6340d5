namespace Vexal.UI;

/// <summary>Who goes with another player: each of them with what he has learned, and what they give him together.</summary>
public abstract class ViewCompanionWin : Window
{
    protected readonly record struct Seen(int Id, int Level, string Name, string Icon, int Quality, bool IsFull, List<int> Skills);

    ViewCompanionPage? m_Page;
    List<Seen> all = [];
    int selected;

    protected static RoleParticularModel Model => ModelCenter.Instance.GetModel<RoleParticularModel>();
    protected abstract SkillButtonPet.SkillType Kind { get; }
    protected abstract List<Seen> Read(RoleParticularModel.RolePlusData data);
    protected abstract int UnlockOf(int id, int skill);
    protected abstract void ShowFigure(int id, TexturePicture stage);
    protected abstract Dictionary<int, int> Gives(RoleParticularModel.RolePlusData data);
    /// <summary>Under which number the server tells what they are worth.</summary>
    protected abstract int Power { get; }

    protected override void AddListeners()
    {
        if (m_Page.Live() is not { } page) return;
        page.close.AddListener(CloseClick);
        page.m_Stone.AddListener(() =>
        {
            Model.viewPetStone = Kind == SkillButtonPet.SkillType.PetSkill;
            WindowCenter.Instance.Open<ViewPetHorseStoneWin>();
        });
        if (page.m_Controller.Live() is { } list) list.OnRefreshCell += Fill;
    }

    protected override void OnPreOpen()
    {
        if (m_Page.Live() is not { } page) return;
        if (Model.GetViewPlayerData(Model.viewPlayer)?.rolePlusData is not { } data) return;
        all = Read(data);
        if (page.m_Controller.Live() is { } list)
        {
            list.Refresh();
            for (int i = 0; i < all.Count; i++) list.AddCell(ScrollerDataType.Header, i);
            list.Restart();
        }
        page.m_FightPower.Write($"{data.GetFightPower(Power)}");
        var gives = Gives(data);
        for (int i = 0; i < page.m_Propertys.Length; i++)
        {
            page.m_Propertys[i].SetActive(i < gives.Count);
            if (i < gives.Count) page.m_Propertys[i].Live()?.DisplayUpper(gives.ElementAt(i).Key, gives.ElementAt(i).Value);
        }
        Select(0);
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void Fill(ScrollerDataType type, CellView cell)
    {
        var one = all[cell.index];
        int at = cell.index;
        (cell as CompanionRow)?.Display(one.Name, one.Icon, one.Quality, Language.Get(one.IsFull ? "Z1020" : "Companion_Rank", one.Level), "", isOwn: true, selected == at, 0, () => Select(at));
    }

    void Select(int at)
    {
        selected = at;
        if (m_Page.Live() is not { } page) return;
        page.m_Controller.Live()?.m_Scorller.RefreshVisible();
        if (all.Count == 0) return;
        var one = all[at];
        page.m_Name.Write(UIHelper.AppendColor(one.Quality, one.Name, true));
        page.m_Level.Write(Language.Get(one.IsFull ? "Z1020" : "Companion_Rank", one.Level));
        if (page.m_RawModel.Live() is { } stage) ShowFigure(one.Id, stage);
        UI3DModelExhibition.Instance.Dance();
        for (int i = 0; i < page.m_Skills.Length; i++)
        {
            page.m_Skills[i].SetActive(i < one.Skills.Count);
            if (i >= one.Skills.Count) continue;
            int unlock = UnlockOf(one.Id, one.Skills[i]);
            page.m_Skills[i].Live()?.SetModel(one.Skills[i], unlock, one.Level >= unlock, one.Id, Kind, isAll: false);
        }
    }
}

/// <summary>What both windows of another's companions show.</summary>
public class ViewCompanionPage : Component
{
    internal ScrollerController? m_Controller;
    internal Label? m_Name, m_Level, m_FightPower;
    internal TexturePicture? m_RawModel;
    internal PropertyBehaviour?[] m_Propertys = [];
    internal SkillButtonPet?[] m_Skills = [];
    internal PressButton? m_Stone, close;
}

public class ViewHorseDetailWin : ViewCompanionWin
{
    protected override SkillButtonPet.SkillType Kind => SkillButtonPet.SkillType.MountSkill;
    protected override int UnlockOf(int id, int skill) => HorseUpConfig.GetSkillCondition(id, skill);
    protected override int Power => 8;

    protected override Dictionary<int, int> Gives(RoleParticularModel.RolePlusData data) => data.horses.Select(static one => HorseUpConfig.GetHorseIDAndLV(one.id, one.lv)).OfType<HorseUpConfig>()
        .SelectMany(static row => row.AttrType.Zip(row.AttrValue)).GroupBy(static one => one.First).ToDictionary(static same => same.Key, static same => same.Sum(static one => one.Second));

    protected override List<Seen> Read(RoleParticularModel.RolePlusData data) => [.. data.horses.Where(static one => HorseConfig.Has(one.id)).Select(static one =>
    {
        var (row, skills) = (HorseConfig.Get(one.id)!, new List<int>());
        HorseUpConfig.GetHorseSkills(one.id, one.lv, onlyActive: false, ref skills);
        return new Seen(one.id, one.lv, row.Name, row.IconKey, row.Quality, one.lv >= row.MaxLV, skills);
    })];

    protected override void ShowFigure(int id, TexturePicture stage) => UI3DModelExhibition.Instance.ShowHourse(HorseConfig.Get(id)!.Model, stage);
}

public class ViewPetDetailWin : ViewCompanionWin
{
    const int PetAttack = 24;

    protected override SkillButtonPet.SkillType Kind => SkillButtonPet.SkillType.PetSkill;
    protected override int UnlockOf(int id, int skill) => PetInfoConfig.GetPetSkillCondition(id, skill);
    protected override Dictionary<int, int> Gives(RoleParticularModel.RolePlusData data) => new() { [PetAttack] = data.pets.Sum(static one => PetModel.AttackOf(one.id, one.lv)) };
    protected override int Power => 7;

    protected override List<Seen> Read(RoleParticularModel.RolePlusData data) => [.. data.pets.Where(static one => PetInfoConfig.Has(one.id)).Select(static one =>
    {
        var row = PetInfoConfig.Get(one.id)!;
        return new Seen(one.id, one.lv, row.Name, row.IconKey, row.Quality, one.lv >= row.MaxRank, [.. row.SkillID]);
    })];

    protected override void ShowFigure(int id, TexturePicture stage) => UI3DModelExhibition.Instance.ShowNPC(stage, new() { npcId = id });
}

/// <summary>The treats that another player has given his mounts or pets.</summary>
public class ViewPetHorseStoneWin : Window
{
    const int ForMounts = 22, ForPets = 28;

    ScrollerController? m_Controller;
    Label? m_Title;
    Box? m_Empty;
    PressButton? close;

    static RoleParticularModel Model => ModelCenter.Instance.GetModel<RoleParticularModel>();

    protected override void AddListeners()
    {
        close.AddListener(CloseClick);
        if (m_Controller.Live() is { } list) list.OnRefreshCell += static (_, cell) => (cell as ViewPetHorseStoneCell)?.Display(cell.index, cell.info?.infoInt1 ?? 0);
    }

    protected override void OnPreOpen()
    {
        m_Title.Write(Language.Get(Model.viewPetStone ? "PetWin_PetStoneTips_4" : "MountPanel_AttInfo_8"));
        if (Model.GetViewPlayerData(Model.viewPlayer)?.rolePlusData is not { } data || m_Controller.Live() is not { } list) return;
        var eaten = data.alchemyDrugs.Where(static one => ItemConfig.Get(one.item) is { Type: var type } && type == (Model.viewPetStone ? ForPets : ForMounts))
            .OrderByDescending(static one => AttrFruitConfig.Get(one.item)?.Sort ?? 0).ThenByDescending(static one => one.item).ToArray();
        m_Empty.SetActive(eaten.Length == 0);
        list.Refresh();
        for (int i = 0; i < eaten.Length; i++) list.AddCell(ScrollerDataType.Header, eaten[i].item, new CellInfo(eaten[i].count, 0, ""));
        list.Restart();
    }
}

/// <summary>One kind of them.</summary>
public class ViewPetHorseStoneCell : CellView
{
    ItemCell? m_Item;
    SlideBar? m_Slider;
    Label? m_Name, m_UseNum, m_Property;

    public void Display(int itemId, int count)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        int limit = AttrFruitConfig.Get(itemId)?.basicUseLimit ?? 0;
        m_Item.Live()?.Init(new ItemCellModel(itemId));
        m_Item.Live()?.button.SetListener(() => ItemTipUtility.Show(itemId));
        m_Name.Write(UIHelper.AppendColor(row.ItemColor, row.ItemName, true));
        if (m_Slider.Live() is { } bar) bar.Value = limit > 0 ? (float)count / limit : 0;
        m_UseNum.Write($"{count} / {limit}");
        m_Property.Write(MountStoneItem.TextOf(row, count, isOne: false));
    }
}
