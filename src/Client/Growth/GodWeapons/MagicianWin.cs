namespace Vexal.UI;

/// <summary>
/// God weapons with their attributes and skills. The player upgrades them with materials. Holding the button down repeats the upgrade.
/// </summary>
public partial class MagicianWin : Window
{
    const int NameColor = 4, GodWeaponAchievement = 8;
    const float m_SliderDelay = 0.1f;

    ScrollerController m_GodWeaponController;
    LongPressButton m_Hammer;
    PressButton m_AutoHammer;
    Label? m_HammerLabel, m_AutoHammerLabel, m_Name, m_PropertyTitle, m_FightPower, m_Exp, m_GodWeaponCondition, m_SkillName, m_SkillText, m_Hint;
    RedpointBehaviour m_HammerRedpoint;
    UIRect m_Power;
    UIEffect m_GodWeaponEffect;
    IntensifySmoothSlider m_ExpSlider;
    PropertyBehaviour?[] m_Propertys = [];
    GodWeaponSkillBehaviour?[] m_Skills = [];
    GodWeaponMaterialCell?[] m_Items = [];
    TexturePicture? m_GodWeaponModel;

    static MagicianModel Model => MagicianModel.Instance;
    static int Type => Model.selectType;
    static List<int> Materials => Model.GetLevelUpItemByType(Type);

    protected override void AddListeners()
    {
        if (m_Hammer.IfAlive() is { } hammer)
        {
            hammer.SetListener(Hammer);
            hammer.onPress.Add(PressHammer);
        }
        m_AutoHammer.AddListener(AutoHammer);
        if (m_GodWeaponController.IfAlive() is { } list) list.OnRefreshCell += Fill;
        ListenWhileOpen(SysNotifyMgr.Instance, nameof(SysNotifyMgr.sysNotifyEvent), OnNotice);
    }

    /// <summary>Plays an extra effect when one upgrade step brought two or three levels.</summary>
    void OnNotice(string key, List<object?> arguments)
    {
        const int doubleEffect = 3035, tripleEffect = 3036;
        if (key != "GetGodWeapon" || m_GodWeaponEffect.IfAlive() is not { } effect
            || !int.TryParse($"{arguments.ElementAtOrDefault(1)}", out int levels))
            return;
        effect.effect = levels switch { 2 => doubleEffect, 3 => tripleEffect, _ => 0 };
        if (effect.effect != 0) effect.Play();
    }

    protected override void OnPreOpen()
    {
        autoHammerState = AutoHammerState.None;
        Model.selectType = GetAchievementWeapon() ?? (Model.godWeaponTypes.Contains(Model.gotoType) ? Model.gotoType
            : Model.godWeaponTypes.Find(Model.GetRedpointLightByType) is > 0 and var typeWithRedpoint
            ? typeWithRedpoint : Model.godWeaponTypes.FirstOrDefault());
        Model.gotoType = 0;
        if (m_GodWeaponController.IfAlive() is { } list)
        {
            list.Refresh();
            foreach (int type in Model.godWeaponSorts.Where(Model.godWeaponTypes.Contains)) list.AddCell(ScrollerDataType.Header, type);
            list.Restart();
        }
        Model.onSelectUpdate += OnSelect;
        Model.godWeaponUpdate += OnUpdate;
        PackModel.Instance.refreshItemCountEvent += OnItemChanged;
        WindowCenter.Instance.windowBeforeOpenEvent += OnWindowOpening;
        WindowCenter.Instance.windowBeforeCloseEvent += OnWindowClosing;
        ActivateShow.prepareFlySkillEvent += OnSkillFlyStarted;
        ActivateShow.complelteFlySkillEvent += OnSkillFlyCompleted;
        AutoHammerWin.onConfirm += OnAutoHammerConfirm;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += StopHammering;
        ShowSelectedWeapon();
    }

    protected override void OnPreClose()
    {
        StopHammering();
        Model.onSelectUpdate -= OnSelect;
        Model.godWeaponUpdate -= OnUpdate;
        PackModel.Instance.refreshItemCountEvent -= OnItemChanged;
        WindowCenter.Instance.windowBeforeOpenEvent -= OnWindowOpening;
        WindowCenter.Instance.windowBeforeCloseEvent -= OnWindowClosing;
        ActivateShow.prepareFlySkillEvent -= OnSkillFlyStarted;
        ActivateShow.complelteFlySkillEvent -= OnSkillFlyCompleted;
        AutoHammerWin.onConfirm -= OnAutoHammerConfirm;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= StopHammering;
        UI3DTreasureExhibition.Instance.Stop();
    }

    /// <summary>If the player comes from an achievement about a god weapon, returns that weapon and highlights the upgrade button.</summary>
    int? GetAchievementWeapon()
    {
        if (AchievementGoto.achievementType != GodWeaponAchievement
            || SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Condition: [var type, ..] }) return null;
        AchievementGoto.achievementType = 0;
        if (!Model.GetRedpointLightByType(type)) { SysNotifyMgr.Instance.ShowTip("Achievement_8"); return null; }
        if (m_Hammer.IfAlive() is { } hammer) AchievementGuideEffectPool.Require(1, hammer);
        return type;
    }

    void Fill(ScrollerDataType kind, CellView cell)
    {
        int type = cell.index, level = Model.GetGodWeaponInfo(type)?.level ?? 0;
        bool isUnlocked = level > 0 || !Model.ContainsCondition(type);
        var state = isUnlocked ? Language.Get("L1047", level) : Model.SatisfyUnlockCondition(type)
            ? Language.Get("GodWeaponUnActive") : Language.Get("MagicWin_1");
        (cell as CompanionRow)?.Display(GetWeaponName(type), Model.godWeaponIcons.GetValueOrDefault(type, ""), NameColor, state, "", isUnlocked,
            type == Type,
            Model.redpointDict[type].id, () => Model.selectType = type);
    }

    internal static string GetWeaponName(int type) => GodWeaponConfig.GetConfig(type, 1)?.Name ?? "";

    void OnSelect()
    {
        StopHammering();
        ShowSelectedWeapon();
    }

    void ShowSelectedWeapon()
    {
        Model.selectItemIndex = GetItemIndex(-1);
        if (m_GodWeaponModel.IfAlive() is { } stage) UI3DTreasureExhibition.Instance.ShowGodWeapon(Type, stage);
        m_Name.Write(UIHelper.AppendColor(NameColor, GetWeaponName(Type), true));
        DisplayGodWeaponInfo(immediatly: true);
        DisplayItems();
    }

    void DisplayGodWeaponInfo(bool immediatly)
    {
        m_GodWeaponController.IfAlive()?.m_Scorller.RefreshVisible();
        int level = Model.GetGodWeaponInfo(Type)?.level ?? 0;
        bool isUnlocked = level > 0, isLast = Model.IsGodWeaponMaxLevel(Type), isLocked = !isUnlocked && Model.ContainsCondition(Type);
        var (now, next) = (GodWeaponConfig.GetConfig(Type, level), isLast ? null : GodWeaponConfig.GetConfig(Type, level + 1));
        m_PropertyTitle.Write(isUnlocked ? Language.Get("L1047", level) : Language.Get("L1048"));
        ShowProperties(isUnlocked ? now : null, next);
        ShowExp(level, isLast, immediatly);
        m_Hammer.SetActive(!isLast && (isUnlocked || Model.SatisfyUnlockCondition(Type)));
        m_HammerLabel.Write(Language.Get(isLocked ? "GodWeapon_Wake" : "L1131"));
        m_AutoHammer.SetActive(isUnlocked && !isLast);
        if (m_HammerRedpoint.IfAlive() is { } dot) dot.redpointId = Model.redpointDict[Type].id;
        m_ExpSlider.SetActive(!isLocked);
        m_GodWeaponCondition.SetActive(isLocked);
        if (isLocked) m_GodWeaponCondition.Write(Model.SatisfyUnlockCondition(Type) ? Language.Get("GodWeaponUnActive") : GetConditionText());
        m_Hint.SetActive(!isLocked && !isLast);
        ShowSkills(level);
    }

    void ShowProperties(GodWeaponConfig? now, GodWeaponConfig? next)
    {
        var (current, upcoming) = (GetAttributes(now), GetAttributes(next));
        int[] listed = [.. current.Keys.Union(upcoming.Keys)];
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < listed.Length);
            if (i >= listed.Length) continue;
            int value = current.GetValueOrDefault(listed[i]);
            m_Propertys[i].IfAlive()?.DisplayGodWeaponAdd(listed[i], value, upcoming.TryGetValue(listed[i], out int nextValue) ? nextValue
                - value : 0);
        }
        m_FightPower.Write($"{UIHelper.GetFightPower(current)}");
        m_Power.SetActive(current.Count > 0);

        static Dictionary<int, int> GetAttributes(GodWeaponConfig? row) =>
            row is null ? [] : row.AttrType.Zip(row.AttrNum).Where(static one => one.Second > 0)
                .ToDictionary(static one => one.First, static one => one.Second);
    }

    /// <summary>Shows the experience. The bar fills once for each level gained.</summary>
    void ShowExp(int level, bool isLast, bool immediatly)
    {
        if (m_ExpSlider.IfAlive() is not { } bar || GodWeaponConfig.GetConfig(Type, level) is not { } row) return;
        uint exp = Model.GetGodWeaponInfo(Type)?.exp ?? 0;
        (bar.stage, bar.delay) = (level, immediatly || isLast ? 0 : m_SliderDelay);
        if (immediatly || isLast) bar.ResetStage();
        bar.value = isLast ? 1 : row.NeedExp > 0 ? (float)exp / row.NeedExp : 0;
        m_Exp.Write(isLast ? Language.Get("L1053") : Language.Get("Growth_Experience", exp, row.NeedExp));
    }

    string GetConditionText()
    {
        bool byWeapon = Model.TryGetConditions(Type, out var conditions)
            && conditions.Count > 0, byLevel = Model.TryGetPlayerLevelCondition(Type, out int level);
        var unmet = byWeapon ? conditions.Find(static one => (Model.GetGodWeaponInfo(one.type)?.level ?? 0) < one.level) is { type: > 0 } open ? open
            : conditions[^1] : default;
        return (byWeapon, byLevel) switch
        {
            (true, true) => Language.Get("GodWeaponCondition1", level, GetWeaponName(unmet.type), unmet.level),
            (false, true) => Language.Get("GodWeaponCondition2", level),
            _ => Language.Get("GodWeaponCondition", GetWeaponName(unmet.type), unmet.level),
        };
    }

    void ShowSkills(int level)
    {
        var levels = Model.TryGetDisplaySkillLevels(Type);
        for (int i = 0; i < m_Skills.Length; i++)
        {
            m_Skills[i].SetActive(i < levels.Count);
            if (i < levels.Count && GodWeaponConfig.GetConfig(Type, levels[i]) is { } row) m_Skills[i].IfAlive()?.Display(row);
        }
        var next = GodWeaponConfig.GetConfig(Type, levels.Find(one => one > level));
        var skill = next is null ? null : SkillConfig.Get(next.SkillID);
        m_SkillName.Write(skill is null ? "" : Language.Get("GodWeapon_Teaches", next!.Lv, skill.SkillName));
        m_SkillText.Write(skill?.Description ?? "");
    }

    void DisplayItems()
    {
        for (int i = 0; i < m_Items.Length; i++)
        {
            m_Items[i].SetActive(i < Materials.Count);
            if (i >= Materials.Count) continue;
            int materialIndex = i;
            m_Items[i].IfAlive()?.Display(Materials[i], MagicianModel.GetHeldCount(Materials[i]), Model.selectItemIndex == i,
                () => DisplaySelectItem(materialIndex));
        }
    }

    void DisplaySelectItem(int materialIndex)
    {
        if (Model.selectItemIndex == materialIndex) { ItemTipUtility.Show(Materials[materialIndex]); return; }
        Model.selectItemIndex = materialIndex;
        DisplayItems();
    }

    /// <summary>Index of the last material that the player has, or 0 if there is none.</summary>
    static int GetItemIndex(int except) =>
        Math.Max(0, Materials.FindLastIndex(item => Materials.IndexOf(item) != except && MagicianModel.GetHeldCount(item) > 0));

    void OnItemChanged(PackType pack, int index, int item)
    {
        if (pack != PackType.Item || !Materials.Contains(item)) return;
        if (Materials.ElementAtOrDefault(Model.selectItemIndex) is var chosen && MagicianModel.GetHeldCount(chosen) == 0
            && Materials.Exists(static one => MagicianModel.GetHeldCount(one) > 0))
            Model.selectItemIndex = GetItemIndex(Model.selectItemIndex);
        DisplayItems();
        OnMaterialsChanged();
    }

    void OnUpdate()
    {
        DisplayGodWeaponInfo(immediatly: false);
        DisplayItems();
        OnWeaponUpdated();
    }

    void Hammer()
    {
        StopHammering();
        if (!Model.IsGodWeaponUnlock(Type) && Model.ContainsCondition(Type))
        {
            if (Model.SatisfyUnlockCondition(Type)) GameNetSystem.Instance.SendInfo(new CA556_tagCMGodWeaponActivate { WeaponType = (uint)Type });
            return;
        }
        if (Materials.ElementAtOrDefault(Model.selectItemIndex) is var item && MagicianModel.GetHeldCount(item) > 0)
            m_Items[Model.selectItemIndex].IfAlive()?.PlayEffect();
        Model.HammerGodWeapon(Type);
    }

    /// <summary>Repeats the upgrade while the button is held. A locked weapon needs a separate click to be unlocked.</summary>
    void PressHammer()
    {
        if (Model.IsGodWeaponUnlock(Type) || !Model.ContainsCondition(Type)) Hammer();
    }

    void OnSkillFlyStarted(ActivateShow.ActivateFunc kind, int skill)
    {
        if (kind != ActivateShow.ActivateFunc.GodWeapon || !Model.TryGetGodWeaponSkills(Type, out _)) return;
        int skillIndex = Model.TryGetDisplaySkillLevels(Type).FindIndex(level => GodWeaponConfig.GetConfig(Type, level)?.SkillID == skill);
        if (skillIndex >= 0) FunctionUnlockFlyObjectTargetCenter.SetTarget(m_Skills.ElementAtOrDefault(skillIndex), FunctionUnlockType.Skill, skill);
    }

    void OnSkillFlyCompleted(ActivateShow.ActivateFunc kind) { if (kind == ActivateShow.ActivateFunc.GodWeapon) ShowSkills(Model.GetGodWeaponInfo(Type)?.level ?? 0); }
}

/// <summary>A material for upgrading god weapons.</summary>
public class GodWeaponMaterialCell : Component
{
    ItemCell m_Item;
    Label m_Count;
    Picture m_Select;
    UIEffect m_Effect;

    public void Display(int item, int held, bool isChosen, Action choose)
    {
        m_Item.IfAlive()?.Init(new ItemCellModel(item));
        m_Item.IfAlive()?.button.SetListener(choose);
        m_Count.Write(UIHelper.AppendColor(held == 0 ? TextColType.Red : TextColType.Green, Language.Get("Companion_Held", held), true));
        m_Select.SetActive(isChosen);
    }

    public void PlayEffect() => m_Effect.IfAlive()?.Play();
}

/// <summary>A skill of a god weapon, with the level at which it is learned.</summary>
public class GodWeaponSkillBehaviour : Component
{
    Picture m_SkillIcon, m_ContainerLock;
    Label m_SkillCondition;
    PressButton m_Func;
    GodWeaponConfig? godWeaponConfig;

    protected override void OnCreated() => m_Func.AddListener(OnFunc);

    public void Display(GodWeaponConfig config)
    {
        godWeaponConfig = config;
        m_SkillIcon.SetSprite(SkillConfig.Get(config.SkillID)?.IconName ?? "");
        bool learned = MagicianModel.Instance.GetGodWeaponInfo(config.Type)?.level >= config.Lv;
        m_ContainerLock.SetActive(!learned);
        m_SkillCondition.Write(learned ? "" : Language.Get("L1091", config.Lv));
    }

    void OnFunc()
    {
        if (godWeaponConfig is not { } row) return;
        SkillDetails.ShowSkillDetails(row.SkillID, SkillDetails.SkillSourceType.GodWeaponSkill, SkillConfig.Get(row.SkillID)?.FightPower ?? 0,
            [row.Name, Language.Get("L1113", row.Name, row.Lv)]);
    }
}
