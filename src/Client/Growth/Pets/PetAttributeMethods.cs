using System.Globalization;

namespace Vexal.UI;

/// <summary>
/// The selected pet: its class, attack and skills, the totals of all pets, and the buttons for unlocking, feeding and summoning it.
/// </summary>
public class PetAttributeMethods : Component
{
    const int PetAttack = 24, MinPetAttack = 77, MaxPetAttack = 78, UpdateSoundId = 19;

    TexturePicture? _rawImage;
    Label? curPetNameText, m_Words, petlvText, expSliderText, allFightText, allAttackText, attackSpeed, m_SkillName, m_SkillText, m_PetDanText;
    Label? petAutoTrainText, m_AutoNote, m_Played_Text, FullAttTip;
    IntensifySmoothSlider? _ExpSlider;
    PropertyBehaviour?[] m_Properties = [];
    SkillButtonPet?[] m_Skills = [];
    ItemCell m_PetDanIcon1;
    PressButton? petStoneBtn, petAttrBtn, breakLockBtn, petTrainBtn, petAutoTrainBtn, m_PlayedButton, m_AllSkills;
    RedpointBehaviour m_StonePoint, m_RedPointreakLock, m_RedPointpetTrain;
    UIEffect m_UIeffect2;
    PetInfoConfig? petInfoConfig;
    bool isAutoTrain;
    float timePlay;

    static PetModel Model => PetModel.Instance;
    static RidingAndPetActivationModel GainsModel => RidingAndPetActivationModel.Instance;
    static int HeldFood => PackModel.Instance.GetItemCountByID(PackType.Item, Model.petUpgradeToolId, true);

    PetBackpack? PetData => petInfoConfig is null ? null : Model._DicPetBack.GetValueOrDefault(petInfoConfig.ID);

    protected override void OnCreated()
    {
        breakLockBtn.AddListener(ClickBreakBtn);
        petTrainBtn.AddListener(ClickPetTrainBtn);
        petAutoTrainBtn.AddListener(ClickPetAutoTrainBtn);
        m_PlayedButton.AddListener(Summon);
        petStoneBtn.AddListener(static () => WindowCenter.Instance.Open<PetStoneTipsWin>());
        petAttrBtn.AddListener(ShowNextClass);
        m_AllSkills.AddListener(static () => WindowCenter.Instance.Open<PetSkillsWin>());
    }

    protected override void OnEnabled()
    {
        (timePlay, isAutoTrain) = (0, false);
        PetModel.Event_H0704Update += RefreshPetInfoUpdate;
        PetModel.Event_H0704Add += RefreshPetInfo;
        PackModel.Instance.refreshItemCountEvent += OnItemChanged;
        FlySkillIconWin.FlySkillID += OnSkillFlyStarted;
    }

    protected override void OnDisabled()
    {
        isAutoTrain = false;
        PetModel.Event_H0704Update -= RefreshPetInfoUpdate;
        PetModel.Event_H0704Add -= RefreshPetInfo;
        PackModel.Instance.refreshItemCountEvent -= OnItemChanged;
        FlySkillIconWin.FlySkillID -= OnSkillFlyStarted;
    }

    void OnItemChanged(PackType pack, int index, int item)
    {
        if (item == Model.petUpgradeToolId || item == petInfoConfig?.UnLockNeedItemID) PetPanelAssignment(isNews: false);
    }
    void RefreshPetInfo() => PetPanelAssignment(isNews: true);
    void RefreshPetInfoUpdate(int id)
    {
        Model.Wait = true;
        PetPanelAssignment(isNews: true);
    }

    /// <summary>A new skill's icon flies to its cell. This sets the target.</summary>
    void OnSkillFlyStarted(int skill)
    {
        int skillIndex = Array.IndexOf(petInfoConfig?.SkillID ?? [], skill);
        if (skillIndex >= 0) FunctionUnlockFlyObjectTargetCenter.SetTarget(m_Skills.ElementAtOrDefault(skillIndex), FunctionUnlockType.Skill, skill);
    }

    public void ModelShow(int id)
    {
        if (PetInfoConfig.Get(id) is not { } row) return;
        petInfoConfig = row;
        Model.curPetId = id;
        isAutoTrain = false;
        timePlay = 0;
        if (_rawImage.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowNPC(stage, new() { npcId = id });
        UI3DModelExhibition.Instance.Dance();
        curPetNameText.Write(UIHelper.AppendColor(row.Quality, row.Name, true));
        m_Words.Write(ItemConfig.Get(id)?.Description ?? "");
        PetPanelAssignment(isNews: false);
    }

    /// <param name="isNews">True if the server has changed the pet. A sound and an effect are played then.</param>
    public void PetPanelAssignment(bool isNews)
    {
        if (petInfoConfig is not { } row) return;
        if (isNews)
        {
            SoundPlayer.Instance.PlayUIAudio(UpdateSoundId);
            m_UIeffect2.IfAlive()?.Play();
        }
        bool isUnlocked = PetData is not null, isMaxClass = Model.IsPetMaxLevel(row.ID);
        ShowPetClass(isNews);
        CreateCurPetSkill();
        AllPetAttrCtrl();
        RefreshPetFuncBtn(row, isUnlocked, isMaxClass);
        RefreshPetUpgradeCostUI(row, isUnlocked, isMaxClass);
        ShowAutoButton();
        if (isNews && isAutoTrain) CheckPetTrainCondi();
    }

    void RefreshPetFuncBtn(PetInfoConfig row, bool isUnlocked, bool isMaxClass)
    {
        breakLockBtn.SetActive(!isUnlocked);
        if (breakLockBtn.IfAlive() is { } unlockButton) unlockButton.LooksDisabled = !PetModel.CanUnlock(row);
        petTrainBtn.SetActive(isUnlocked && !isMaxClass);
        petAutoTrainBtn.SetActive(isUnlocked && !isMaxClass);
        petAttrBtn.SetActive(isUnlocked);
        if (m_RedPointreakLock.IfAlive() is { } unlockDot) unlockDot.redpointId = Model.DeblockingRedPoint[row.ID].id;
        if (m_RedPointpetTrain.IfAlive() is { } feedDot) feedDot.redpointId = Model.CultivateRedPoint[row.ID].id;
        bool canSummon = isUnlocked && Model.PetNow != row.ID;
        m_PlayedButton.SetActive(canSummon);
        if (canSummon)
            m_Played_Text.Write(PetData!.PetClass < row.UseNeedRank ? Language.Get("PetText1", row.UseNeedRank) : Language.Get("PetText2"));
    }

    /// <summary>Shows the item that unlocks the pet, or its food.</summary>
    void RefreshPetUpgradeCostUI(PetInfoConfig row, bool isUnlocked, bool isMaxClass)
    {
        FullAttTip.SetActive(isMaxClass);
        m_PetDanIcon1.IfAlive()?.Owner.At.Parent?.Owner.Active = !isMaxClass;
        if (!isUnlocked) CompanionTexts.ShowCost(m_PetDanIcon1, m_PetDanText, row.UnLockNeedItemID, row.UnLockNeedItemCnt);
        else if (!isMaxClass)
        {
            int food = Model.petUpgradeToolId;
            CompanionTexts.ShowCost(m_PetDanIcon1, null, food, 0);
            m_PetDanText.Write(Language.Get("Companion_FoodNeeded", ItemConfig.Get(food)?.ItemName, HeldFood, PetData!.PetClass + 1,
                Model.GetFoodToNextClass(row.ID, PetData!)));
        }
        // Without food, a press shows where to get it.
        foreach (var button in (PressButton?[])[petTrainBtn, petAutoTrainBtn]) if (button.IfAlive() is { } live) live.LooksDisabled = HeldFood == 0;
    }

    void ShowPetClass(bool isNews)
    {
        var (pet, row) = (PetData, petInfoConfig!);
        bool isMaxClass = Model.IsPetMaxLevel(row.ID);
        int neededExp = PetClassCostConfig.GetPetIdAndRank(row.ID, pet?.PetClass ?? 1)?.UpNeedExp ?? 0;
        petlvText.Write(pet is null ? Language.Get("Companion_WillGive") : Language.Get("Companion_Rank", pet.PetClass));
        _ExpSlider.SetActive(pet is not null);
        if (pet is null || _ExpSlider.IfAlive() is not { } bar) return;
        (bar.delay, bar.stage) = (isNews ? 0.1f : 0, pet.PetClass);
        bar.value = isMaxClass ? 1 : MathF.Round((float)pet.petExp / Math.Max(1, neededExp), 2, MidpointRounding.AwayFromZero);
        if (!isNews) bar.ResetStage();
        expSliderText.Write(isMaxClass ? "" : Language.Get("Growth_Experience", pet.petExp, neededExp));
    }

    /// <summary>Shows the pet's skills, with the description of the next one that it will learn.</summary>
    void CreateCurPetSkill()
    {
        var row = petInfoConfig!;
        int rank = PetData?.PetClass ?? 0;
        for (int i = 0; i < m_Skills.Length; i++)
        {
            bool exists = i < row.SkillID.Length;
            m_Skills[i].SetActive(exists);
            if (!exists) continue;
            int skill = row.SkillID[i];
            m_Skills[i].IfAlive()?.SetModel(skill, row.SkillUnLock[i], rank >= row.SkillUnLock[i], row.ID, SkillButtonPet.SkillType.PetSkill,
                isAll: false);
        }
        int next = Array.FindIndex(row.SkillUnLock, unlock => unlock > rank);
        var nextSkill = next < 0 ? null : SkillConfig.Get(row.SkillID[next]);
        m_SkillName.Write(nextSkill is null ? "" : Language.Get("Companion_Learns", row.SkillUnLock[next], nextSkill.SkillName));
        m_SkillText.Write(nextSkill is null ? "" : Language.Get("Companion_WhileSummoned", nextSkill.Description));
    }

    /// <summary>Shows the pet's attack with the gain from the next class, and the totals of all pets.</summary>
    void AllPetAttrCtrl()
    {
        var row = petInfoConfig!;
        int rank = PetData?.PetClass ?? 0, now = PetModel.GetAttack(row.ID, rank), next = Model.IsPetMaxLevel(row.ID) ? now
            : PetModel.GetAttack(row.ID, rank + 1);
        m_Properties.FirstOrDefault().IfAlive()?.DisplayGodWeaponAdd(PetAttack, now, next - now);
        var pets = Model._DicPetBack;
        allAttackText.Write($"{pets.Sum(static one => PetModel.GetAttack(one.Key, one.Value.PetClass)) + (int)GainsModel.GetAllPetAddAttack()}");
        attackSpeed.Write(pets.Count > 0 ? AttackSpeedText : "0");
        allFightText.Write($"{pets.Sum(static one => GetFightPower(one.Key, one.Value.PetClass))}");
    }

    /// <summary>Attacks per second of the hero. Pets attack at the same speed.</summary>
    internal static string AttackSpeedText => FormatAttackSpeed(UIHelper.GetPropertyValue(PropertyType.ATKSPEED));
    internal static string FormatAttackSpeed(double hundredths) => Math.Round(hundredths / 100.0, 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>Fight power of a pet at the given class.</summary>
    internal static int GetFightPower(int pet, int rank)
    {
        if (PetInfoConfig.Get(pet) is not { } row) return 0;
        var skills = new List<int>();
        PetInfoConfig.GetPetSkills(pet, rank, true, skills);
        int attack = PetModel.GetAttack(pet, rank);
        return Numbers.ReadOr<int>(row.InitFightPower) + skills.Sum(static skill => SkillConfig.Get(skill)?.FightPower ?? 0)
            + UIHelper.GetFightPower(new() { [MaxPetAttack] = attack, [MinPetAttack] = attack });
    }

    void ClickBreakBtn()
    {
        if (petInfoConfig is null) return;
        if (PetModel.CanUnlock(petInfoConfig)) Model.SendBreakPetLockQuest(petInfoConfig.ID); else ScrollTip.ShowTip(Language.Get("Z1812"));
    }

    void Summon()
    {
        if (PetData is not { } pet) return;
        if (pet.PetClass < petInfoConfig!.UseNeedRank) ScrollTip.ShowTip(Language.Get("Z1821", petInfoConfig.Name, petInfoConfig.UseNeedRank));
        else Model.SendPetSwitchQuest(pet.ItemPlace);
    }

    void ShowNextClass()
    {
        (GainsModel.property, GainsModel.RidingId) = (PropertyTip.Pet, petInfoConfig!.ID);
        WindowCenter.Instance.Open<TargetPetAttrWin>();
    }

    void StopAutoTrain(bool byPlayer = true)
    {
        if (!byPlayer && petAutoTrainBtn.IfAlive() is { } button) Pointer.IgnoreLatePress(button.Owner);
        isAutoTrain = false;
        ShowAutoButton();
    }

    void ShowAutoButton()
    {
        petAutoTrainText.Write(Language.Get(isAutoTrain ? "PetWin_EvolveTrainBtn_7" : "PetWin_EvolveTrainBtn_6"));
        m_AutoNote.SetActive(!isAutoTrain);
    }

    static bool CheckHasFood()
    {
        if (HeldFood > 0) return true;
        ItemTipUtility.Show(Model.petUpgradeToolId);
        return false;
    }

    void ClickPetTrainBtn()
    {
        StopAutoTrain();
        if (CheckHasFood() && PetData is { } pet) Model.SendPetTrainQuest(pet.ItemPlace, 1);
    }

    void ClickPetAutoTrainBtn()
    {
        if (!CheckHasFood()) return;
        isAutoTrain = !isAutoTrain;
        if (isAutoTrain) CheckPetTrainCondi(); else StopAutoTrain();
    }

    /// <summary>Sends one automatic feeding. The server's answer triggers the next one.</summary>
    void CheckPetTrainCondi()
    {
        if (HeldFood == 0 || PetData is not { } pet || Model.IsPetMaxLevel(petInfoConfig!.ID)
            || WindowCenter.Instance.IsOpen<RidingAndPetActivationWin>())
        {
            StopAutoTrain(byPlayer: false);
            return;
        }
        ShowAutoButton();
        if (!Model.Wait) return;
        Model.Wait = false;
        int neededExp = PetClassCostConfig.GetPetIdAndRank(petInfoConfig.ID, pet.PetClass)?.UpNeedExp ?? 0;
        Model.SendPetTrainQuest(pet.ItemPlace, Math.Min(HeldFood, GainsModel.PetAndHorseNeedDanNum(neededExp)));
    }

    internal void HighlightFeedButton() { if (petTrainBtn.IfAlive() is { } button) AchievementGuideEffectPool.Require(1, button); }

    protected override void OnLateStep()
    {
        // The server refused the feeding or didn't answer in time, so automatic feeding stops.
        if (isAutoTrain && Model.Wait) StopAutoTrain(byPlayer: false);
        if ((timePlay += Clocks.Step) < GeneralDefine.PetDanceInterval) return;
        timePlay = 0;
        UI3DModelExhibition.Instance.Dance();
    }
}
