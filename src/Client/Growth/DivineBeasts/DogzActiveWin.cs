namespace Vexal.UI;

/// <summary>
/// Main page of the divine beasts. Shows the selected beast with its equipment, attributes and skills. A beast with equipment in all five slots
/// can assist the hero.
/// </summary>
public class DogzActiveWin : Window
{
    ScrollerController m_Controller;
    BeastWheel m_Wheel;
    PropertyBehaviour[] m_Properties = [];
    DogzSkillData[] m_DogzSkills = [];
    Label m_Name, m_Score, m_DogzAssistCnt, m_CallBackBtnTxt, m_SlotPrice;
    Picture m_SlotItem;
    PressButton m_AddAssistBtn, m_TakeOffEquipBtn, m_EquipPackBtn, m_CallBackBtn;
    RedpointBehaviour assistBtnRedBehav;
    UIEffect alreadyAssistEffect, assistEffect;

    static DogzModel Model => DogzModel.Instance;
    static int SelectedBeast => Model.presentSelectDogz;

    protected override void AddListeners()
    {
        m_Controller.OnRefreshCell += static (_, cell) => (cell as DogzCell)?.Display(cell.index);
        m_AddAssistBtn.AddListener(Model.MakeUseAddAssistNum);
        m_TakeOffEquipBtn.AddListener(static () => Model.CheckPutOff(0));
        m_EquipPackBtn.AddListener(OpenPack);
        m_CallBackBtn.AddListener(() => { if (Model.ToggleAssist()) assistEffect.Play(); });
        ListenWhileOpen(Model, nameof(DogzModel.UpdateSelectDogzEvent), Draw);
        ListenWhileOpen(Model, nameof(DogzModel.UpdateAssistDogzEvent), Draw);
        ListenWhileOpen(Model, nameof(DogzModel.RefreshDogzEquipAct), (Action<int>)(beast => { if (beast == SelectedBeast) Draw(); }));
    }

    protected override void OnPreOpen()
    {
        m_Controller.Refresh();
        foreach (var row in DogzConfig.GetValues()) m_Controller.AddCell(ScrollerDataType.Header, row.ID);
        m_Controller.Restart();
        m_Controller.JumpIndex(Math.Max(0, SelectedBeast - 2));
        Draw();
    }

    static void OpenPack() => WindowCenter.Instance.Open<DogzPackWin>();

    void Draw()
    {
        m_Controller.m_Scorller.RefreshVisible();
        if (DogzConfig.Get(SelectedBeast) is not { } row) return;
        m_Name.Text = row.Name;
        m_Wheel.Show(static _ => OpenPack());
        DrawAttributes(row);
        for (int i = 0; i < m_DogzSkills.Length; i++) m_DogzSkills[i].Display(row.HelpBattleSkills.ElementAtOrDefault(i));
        bool isAssisting = Model.TryGetAssistDogzState(row.ID);
        m_DogzAssistCnt.Text = Language.Get("TreasurePrivilege_Dogz_1", $"{Model.GetAssistDogzCount()} / {Model.curSumAssistNum}");
        bool isFullyEquipped = Model.IsFullyEquipped(row.ID);
        DrawSlotPrice();
        m_CallBackBtnTxt.Text = Language.Get(isAssisting ? "DogzFunc104" : isFullyEquipped ? "DogzFunc105" : "Beasts_NeedsGear");
        m_CallBackBtn.LooksDisabled = !isAssisting && !isFullyEquipped;
        m_TakeOffEquipBtn.SetActive(Model.CountEquipment(row.ID) > 0);
        assistBtnRedBehav.redpointId = Model.GetDogzAssistRedpointById(row.ID)?.id ?? 0;
        if (!isAssisting) alreadyAssistEffect.StopImediatly();
        else if (!alreadyAssistEffect.IsPlaying) alreadyAssistEffect.Play();
    }

    /// <summary>The price of one more place for an assisting beast.</summary>
    void DrawSlotPrice()
    {
        bool isFull = Model.IsAddMaxAssist();
        m_AddAssistBtn.LooksDisabled = isFull;
        m_SlotItem.SetActive(!isFull);
        m_SlotItem.SetSprite(ItemConfig.Get(Model.AddAssistItem)?.IconKey ?? "");
        m_SlotPrice.Text = isFull ? Language.Get("Beasts_PlacesFull") : Language.Get("Beasts_AddPlacePrice", Model.GetAssistItemCnt(),
            ItemConfig.Get(Model.AddAssistItem)?.ItemName, PackModel.Instance.GetItemCountByID(PackType.Item, Model.AddAssistItem));
    }

    /// <summary>Attributes from equipment only count when all slots are filled.</summary>
    void DrawAttributes(DogzConfig row)
    {
        m_Score.Text = $"{Model.GetDogzScoreById(row.ID)}";
        var equipmentAttributes = Model.IsFullyEquipped(row.ID) ? Model.GetDogzEquipAddAttr(row.ID) : [];
        var colour = Model.TryGetAssistDogzState(row.ID) ? TextColType.NavyBrown : TextColType.White;
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < row.BaseAttrTypes.Length);
            if (i >= row.BaseAttrTypes.Length) continue;
            int type = row.BaseAttrTypes[i];
            m_Properties[i].DisplayGodWeaponAdd(type, row.BaseAttrValues.ElementAtOrDefault(i), equipmentAttributes.GetValueOrDefault(type));
            m_Properties[i].SetColor(colour, true);
        }
    }
}

/// <summary>One divine beast in the list. A beast without a full set of equipment is greyed out and shows which slots are filled.</summary>
public class DogzCell : CellView
{
    ImageEx m_DogzIcon;
    Picture m_Chosen, m_DogzAssist;
    Label m_DogzName, m_DogzGrade, m_EquipNum;
    PressButton m_DogzBtn;
    RedpointBehaviour redpointBehav;
    TreeObject containDivideObj;
    Picture[] divideDogzIcons = [];

    static DogzModel Model => DogzModel.Instance;

    public void Display(int beast)
    {
        if (DogzConfig.Get(beast) is not { } row) return;
        bool isFullyEquipped = Model.IsFullyEquipped(beast), isAssisting = Model.TryGetAssistDogzState(beast);
        int worn = Model.CountEquipment(beast);
        m_DogzIcon.SetSprite(row.HeadIcon);
        m_DogzIcon.gray = !isFullyEquipped;
        m_DogzName.Write(row.Name, isFullyEquipped ? Theme.Colour("paper") : Theme.Colour("dim"));
        m_DogzGrade.Text = Language.Get("Beasts_Power", Model.GetDogzScoreById(beast));
        m_Chosen.SetActive(beast == Model.presentSelectDogz);
        m_DogzAssist.SetActive(isAssisting);
        m_EquipNum.Text = !isAssisting && worn > 0 ? Language.Get("DogzDressed", worn) : "";
        containDivideObj.Active = !isFullyEquipped;
        for (int i = 0; i < divideDogzIcons.Length; i++) divideDogzIcons[i].SetActive(Model.GetEquipAt(beast, i) is not null);
        redpointBehav.redpointId = Model.GetSingleDogzRedpointById(beast)?.id ?? 0;
        m_DogzBtn.SetListener(() => Model.SetSelectDogz(beast));
    }
}

/// <summary>A skill that the hero gets while the beast assists.</summary>
public class DogzSkillData : Component
{
    Picture m_SkillIcon;
    Label m_SkillName, m_SkillText;
    PressButton m_SkillBtn;

    /// <param name="skill">Skill id, or 0 for none.</param>
    public void Display(int skill)
    {
        var row = SkillConfig.Get(skill);
        this.SetActive(row is not null);
        if (row is null) return;
        m_SkillIcon.SetSprite(row.IconName);
        (m_SkillName.Text, m_SkillText.Text) = (row.SkillName, UIHelper.ReplaceNewLine(row.Description));
        m_SkillBtn.SetListener(() => SkillDetails.ShowSkillDetails(skill, SkillDetails.SkillSourceType.DogzSkill, Math.Max(0, row.FightPower), []));
    }
}
