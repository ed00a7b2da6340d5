using System.Collections;

namespace Vexal.UI;

/// <summary>The mount level that all mounts share: the mount and attributes of each level, and feeding.</summary>
public partial class MountWin : Window
{
    const int LevelChoice = 1, PreviewLevels = 2;
    const float SliderDelay = 0.1f;

    Label? HorseName, HorseRank, HorseStateText, FightPower, UseItemName, m_TrainUseCnt, Exp, m_ApplePrice, m_AutoAmount, m_About;
    TexturePicture? Hosrse3D;
    PressButton? Left, Right, UseModel, CancelHorseClothe, ChangeLookLib, MountHunBtn, m_TrainBtn_1, m_AutoTrainBtn, m_StopTrainBtn;
    Picture? HorseState;
    /// <summary>List with one row for each mount that belongs to a mount level.</summary>
    ScrollerController m_Career;
    PropertyBehaviour?[] m_Properties = [];
    ItemCell? UseItem;
    TickBox m_Inevitable;
    IntensifySmoothSlider? ExpSlider;
    UIEffect? effectSlider, m_UieffectLVUp;
    int m_ShowHorseLV = 1;
    bool isHorseUpdate;

    static MountModel Model => MountModel.Instance;
    static PackModel Packs => PackModel.Instance;
    static int HeldFood => Packs.GetItemCountByID(PackType.Item, Model.horseUpItemId, true);
    static void Tip(string text, params object?[] arguments) => ScrollTip.ShowTip(Language.Get(text, arguments));

    protected override void AddListeners()
    {
        m_Career.OnRefreshCell += (_, cell) => ShowMountRow(cell);
        Left.AddListener(() => ChangeShownLevel(-1));
        Right.AddListener(() => { if (m_ShowHorseLV - Model.HorseLV > PreviewLevels) Tip("HorseLVUPCanSee"); else ChangeShownLevel(1); });
        UseModel.AddListener(RideShownMount);
        CancelHorseClothe.AddListener(RideShownMount);
        ChangeLookLib.AddListener(OpenSkins);
        MountHunBtn.AddListener(OpenStones);
        m_TrainBtn_1.AddListener(FeedOnce);
        m_AutoTrainBtn.AddListener(AutoTrain);
        m_StopTrainBtn.AddListener(StopAuto);
        m_Inevitable.AddListener(_ => StopAuto());
        ListenWhileOpen(typeof(AutoTrainTipsWin), nameof(AutoTrainTipsWin.onConfirm), StartBuyingFeed);
    }

    protected override void OnPreOpen()
    {
        m_ShowHorseLV = Model.HorseLV;
        Model.onHorseInfoUpdate += OnUpdate;
        Model.onHorseLVUP += OnLevelUp;
        Model.HorseExpItemRefresh += OnFoodChanged;
        MountModel.Event_MountAlteration += ShowHorse;
        m_Career.Refresh();
        foreach (var step in HorseLVUpConfig.GetValues().OrderBy(static step => step.HorseLV).DistinctBy(static step => step.HorseID))
            m_Career.AddCell(ScrollerDataType.Header, step.HorseLV);
        m_Career.Restart();
        ShowHorse();
        ShowAttrText();
        DisplayExpSlider();
        int foodItem = Model.horseUpItemId;
        UseItem.IfAlive()?.Init(new ItemCellModel(foodItem));
        UseItem.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(foodItem));
        UseItemName.Write(ItemConfig.Get(foodItem)?.ItemName ?? "");
        m_ApplePrice.Write(Language.Get("Companion_ApplePrice", Model.horseUpItemCost));
        ShowFeed();
        ShowButtons();
    }

    protected override void OnPreClose()
    {
        Model.onHorseInfoUpdate -= OnUpdate;
        Model.onHorseLVUP -= OnLevelUp;
        Model.HorseExpItemRefresh -= OnFoodChanged;
        MountModel.Event_MountAlteration -= ShowHorse;
        StopAuto();
        UI3DModelExhibition.Instance.StopShow();
    }

    static void OpenSkins()
    {
        WindowCenter.Instance.Close<PetWin>();
        WindowCenter.Instance.Open<MountSkinWin>();
    }

    void OpenStones()
    {
        StopAuto();
        WindowCenter.Instance.Open<MountStoneTipsWin>();
    }

    void ChangeShownLevel(int change)
    {
        m_ShowHorseLV += change;
        ShowHorse();
    }

    void ShowMountRow(CellView cell)
    {
        if (HorseLVUpConfig.Get(cell.index) is not { } first || HorseConfig.Get(first.HorseID) is not { } mount) return;
        (cell as CompanionRow)?.Display(mount.Name, mount.IconKey, mount.Quality, Language.Get("Companion_FromStep", first.HorseLV),
            Model.HorseIDNow == mount.HorseID ? Language.Get("Companion_Ridden") : "", Model.HorseLV >= first.HorseLV,
            HorseLVUpConfig.Get(m_ShowHorseLV)?.HorseID == mount.HorseID, 0, () => SelectMount(first));
    }

    /// <summary>Shows the highest level that the hero has reached with a mount, or its first level if none was reached.</summary>
    void SelectMount(HorseLVUpConfig first)
    {
        if (first.HorseLV > Model.HorseLV + PreviewLevels + 1) { Tip("HorseLVUPCanSee"); return; }
        m_ShowHorseLV = HorseLVUpConfig.GetValues().Where(step => step.HorseID == first.HorseID && step.HorseLV <= Model.HorseLV)
            .Select(static step => step.HorseLV).DefaultIfEmpty(first.HorseLV).Max();
        ShowHorse();
    }

    void RideShownMount()
    {
        if (Model.HorseLV < m_ShowHorseLV) { Tip("HorseLVUPCanSee"); return; }
        Model.AppearanceSwitch(m_ShowHorseLV, LevelChoice);
        Tip("Z1062");
    }

    void ShowHorse()
    {
        if (HorseLVUpConfig.Get(m_ShowHorseLV) is null) m_ShowHorseLV = Model.HorseLV;
        if (HorseLVUpConfig.Get(m_ShowHorseLV) is not { } step) return;
        int currentMount = Model.HorseIDNow;
        bool wearsSkin = currentMount > 0 && !Model.RankHorseIDList.Contains(currentMount), isCurrent = m_ShowHorseLV == Model.HorseLV,
            isAhead = m_ShowHorseLV > Model.HorseLV;
        if (HorseConfig.Get(wearsSkin && isCurrent ? currentMount : step.HorseID) is { } mount)
        {
            HorseName.Write(mount.Name);
            if (Hosrse3D.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowHourse(mount.Model, stage);
            UI3DModelExhibition.Instance.Dance();
        }
        m_Career.m_Scorller.RefreshVisible();
        HorseRank.Write(Language.Get("FuncRankName", m_ShowHorseLV));
        m_About.Write(Language.Get(Model.SkinPlusState == 0 ? "Companion_NoMountYet" : "Companion_CareerWords"));
        Left.SetActive(m_ShowHorseLV > 1);
        Right.SetActive(HorseLVUpConfig.Has(m_ShowHorseLV + 1));
        bool isRidden = !wearsSkin && currentMount == step.HorseID;
        CancelHorseClothe.SetActive(wearsSkin && isCurrent);
        UseModel.SetActive(Model.SkinPlusState != 0 && !isAhead && !isRidden && !(wearsSkin && isCurrent));
        HorseState.SetActive(isAhead || isRidden);
        HorseState.IfAlive()?.SetSprite(isAhead ? "HorseState_Ahead" : "HorseState_Ridden");
        HorseStateText.Write(Language.Get(isAhead ? "MountWin113" : "Petwin8"));
    }

    /// <summary>Shows the total attributes from mounts and the gain from the next feeding.</summary>
    void ShowAttrText()
    {
        var (now, next, canLevelUp) = (Model.GetHorseAllAttr(), Model.GetNextTrainAttr(), Model.GetTrainCount() > 0);
        int[] listed = [.. Model.HorseAttrSort.Where(attribute => now.ContainsKey(attribute) || next.ContainsKey(attribute))];
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < listed.Length);
            if (i < listed.Length) m_Properties[i].IfAlive()?.DisplayGodWeaponAdd(listed[i], now.GetValueOrDefault(listed[i]), canLevelUp
                ? next.GetValueOrDefault(listed[i]) : 0);
        }
        FightPower.Write($"{Model.GetHorseFightPower()}");
    }

    void DisplayExpSlider()
    {
        if (HorseLVUpConfig.Get(Model.HorseLV) is not { } step || ExpSlider.IfAlive() is not { } bar) return;
        bool isLast = step.NeedEatCount == 0;
        Exp.Write(isLast ? Language.Get("Z1029")
            : Language.Get("Growth_Experience", Model.HorseEatCount * Model.HorseDanExp, step.NeedEatCount * Model.HorseDanExp));
        (bar.delay, bar.stage) = (isHorseUpdate && !isLast ? SliderDelay : 0, Model.HorseLV);
        bar.value = isLast ? 1 : MathF.Round((float)Model.HorseEatCount / step.NeedEatCount, 2, MidpointRounding.AwayFromZero);
        if (!isHorseUpdate || isLast) bar.ResetStage();
        isHorseUpdate = false;
    }

    void ShowFeed()
    {
        int batch = Model.GetTrainCount();
        string held = UIHelper.AppendColor(HeldFood < batch ? TextColType.Red : TextColType.Green, $"{HeldFood}", true);
        m_TrainUseCnt.Write(Language.Get("Companion_Held", held));
        m_TrainBtn_1.SetCaption(Language.Get("Companion_FeedCount", batch));
    }

    void OnFoodChanged()
    {
        ShowFeed();
        ShowButtons();
    }

    void OnUpdate()
    {
        isHorseUpdate = true;
        effectSlider.IfAlive()?.Play();
        ShowAttrText();
        ShowFeed();
        ShowButtons();
        DisplayExpSlider();
        waitServer = false;
    }

    void OnLevelUp()
    {
        m_UieffectLVUp.IfAlive()?.Play();
        m_ShowHorseLV = Model.HorseLV;
        ShowHorse();
        // During automatic feeding, the celebration waits until the chosen level is reached.
        if (feedRoutine is not null && Model.HorseLV < targetLevel) return;
        StopAuto();
        if (HorseLVUpConfig.Get(Model.HorseLV) is { } step)
            RidingAndPetActivationModel.Instance.RidingAndPetActivationSet(RidingAndPetActivation.MountRankUp, step.HorseID, 0, 1);
    }
}
