namespace Vexal.UI;

/// <summary>The hero's first page: name, level, realm, title and main attributes.</summary>
public class RoleInfomationWin : Window
{
    const int WorldLevelFunction = FuncIds.WorldLevel;
    const long ExpPointFactor = 100_000_000;

    RolePropertyBehaviour?[] m_PropertyBehaviours = [];
    Label? m_PlayerExp, m_PlayerLv, m_PlayerName, m_PlayerFightPower, m_WorldExp, m_RealmName, m_RealmNext, m_TitleName, m_TitleCount;
    TexturePicture m_PlayerShowModel;
    SlideBar m_ExpSlider;
    PressButton m_PlayerPropertyBtn, m_TitleBtn, m_RenameBtn, m_RealmBtn;
    Picture m_RoleTitleIcon, m_RoleRealmIcon;
    Picture m_RealmArrow, m_RealmLock, m_TitleArrow, m_TitleLock;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static TitleModel Titles => TitleModel.Instance;

    protected override void AddListeners()
    {
        m_PlayerPropertyBtn.AddListener(static () => WindowCenter.Instance.Open<RoleAttrWin>());
        m_RenameBtn.AddListener(static () => WindowCenter.Instance.Open<RoleRenameWin>());
        m_TitleBtn.AddListener(static () => { if (IsOpen(TitleModel.Function)) WindowCenter.Instance.Open<RoleTitle>(); });
        m_RealmBtn.AddListener(static () => { if (IsOpen(RealmModel.Function)) WindowCenter.Instance.Open<RealmWin>(); });
    }

    static bool IsOpen(int function)
    {
        bool isOpen = FuncOpen.Instance.IsFuncOpen(function);
        if (!isOpen) FuncOpen.Instance.ProcessorFuncErrorTip(function);
        return isOpen;
    }

    /// <summary>Says when a page unlocks, and shows a lock instead of the arrow to it. Returns null if it is open.</summary>
    static string? ShowLock(int function, Picture arrow, Picture padlock)
    {
        bool isOpen = FuncOpen.Instance.IsFuncOpen(function);
        arrow.SetActive(isOpen);
        padlock.SetActive(!isOpen);
        return isOpen ? null : Language.Get("FuncOpenLv", FuncOpenLVConfig.Get(function)?.LimitLV);
    }

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        PlayerDatas.Instance.worldLevelUpdateEvent += OnRefreshWorldLv;
        Titles.OnRefreshGainTitle += OnRefreshTitle;
        PackModel.Instance.refreshItemCountEvent += OnItemCountRefresh;
        // After a rename the client connects again, while this page stays open.
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += OnUpdateLvExp;
        m_PlayerFightPower.Write($"{Hero.FightPoint}");
        OnUpdateLvExp();
        DisplayModel();
        OnRefreshRealm();
        OnRefreshWorldLv();
        foreach (var row in m_PropertyBehaviours) row.IfAlive()?.Display();
    }

    protected override void OnPreClose()
    {
        UI3DModelExhibition.Instance.StopShow();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PlayerDatas.Instance.worldLevelUpdateEvent -= OnRefreshWorldLv;
        Titles.OnRefreshGainTitle -= OnRefreshTitle;
        PackModel.Instance.refreshItemCountEvent -= OnItemCountRefresh;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= OnUpdateLvExp;
        foreach (var row in m_PropertyBehaviours) row.IfAlive()?.Dispose();
    }

    void OnItemCountRefresh(PackType type, int index, int itemId) { if (type == PackType.Equip) DisplayModel(); }
    void DisplayModel() { if (m_PlayerShowModel.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowPlayer(stage, Hero.Job, isDialogue: false); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type is PlayerDataType.LV or PlayerDataType.TotalExp or PlayerDataType.ExpPoint)
        {
            OnUpdateLvExp();
            OnRefreshWorldLv();
        }
        else if (type == PlayerDataType.FightPower) m_PlayerFightPower.Write($"{Hero.FightPoint}");
        else if (type == PlayerDataType.RealmLevel) OnRefreshRealm();
    }

    void OnUpdateLvExp()
    {
        bool isHighest = !PlayerLVConfig.Has(Hero.LV + 1);
        long exp = Hero.ExpPoint * ExpPointFactor + Hero.TotalExp, expNeeded = isHighest ? 1 : PlayerLVConfig.GetExpByPlayerLv(Hero.LV);
        if (m_ExpSlider.IfAlive() is { } bar) (bar.Maximum, bar.Value) = (1, isHighest ? 1 : (float)((double)exp / Math.Max(1, expNeeded)));
        m_PlayerExp.Write(isHighest ? Language.Get("L1055") : $"{UIHelper.ReplaceLargeNum(exp)}/{UIHelper.ReplaceLargeNum(expNeeded)}");
        m_PlayerLv.Write(Language.Get("Z1024", Hero.LV));
        m_PlayerName.Write(UIHelper.ServerStringTrim(Hero.PlayerName));
        OnRefreshTitle();
    }

    void OnRefreshWorldLv()
    {
        bool isShown = Hero.LV >= (FuncOpenLVConfig.Get(WorldLevelFunction)?.LimitLV ?? int.MaxValue);
        m_WorldExp.SetActive(isShown);
        if (isShown) m_WorldExp.Write(Language.Get("WordExpText", PlayerDatas.Instance.worldLv,
            GetWorldBonusPercent((int)PlayerDatas.Instance.worldExpRate) + "%"));
    }

    /// <summary>The rate is in hundredths of a percent. It is rounded to a tenth of a percent first, then cut to a whole number.</summary>
    internal static int GetWorldBonusPercent(int rate) => (int)Numbers.Round(rate / 100d, 1, Rounding.HalfEven);

    void OnRefreshRealm()
    {
        var realm = RealmConfig.Get(Hero.realmLevel);
        bool hasRealm = realm is { Lv: > 0 };
        m_RoleRealmIcon.SetActive(hasRealm);
        if (hasRealm) m_RoleRealmIcon.SetSprite(realm!.Img);
        m_RealmName.Write(UIHelper.GetRealmColorByLv(Hero.realmLevel, UIHelper.GetRealmTab(Hero.realmLevel), true));
        m_RealmNext.Write(ShowLock(RealmModel.Function, m_RealmArrow, m_RealmLock)
            ?? (RealmConfig.Get(Hero.realmLevel + 1) is { } next ? Language.Get("Role_NextRealm", UIHelper.GetRealmTab(next.Lv)) : ""));
    }

    void OnRefreshTitle()
    {
        var equippedTitle = Titles.GetTitleEquip();
        bool isValid = equippedTitle is not null && Titles.IsTitleGain(equippedTitle.id);
        m_RoleTitleIcon.SetActive(isValid);
        if (isValid && DienstgradConfig.Get(equippedTitle!.id) is { } row) m_RoleTitleIcon.SetSprite(row.Image);
        m_TitleName.Write(isValid ? DienstgradConfig.Get(equippedTitle!.id)?.Name : Language.Get("Role_NoTitle"));
        m_TitleCount.Write(ShowLock(TitleModel.Function, m_TitleArrow, m_TitleLock)
            ?? Language.Get("Title_Count", Titles.GetAllGainTitle().Keys.Count(Titles.IsTitleGain), DienstgradConfig.GetKeys().Count));
    }
}

/// <summary>One attribute of the hero. The text is updated at most once a second, however often the value changes.</summary>
public class RolePropertyBehaviour : Component
{
    [Kept] PropertyType m_PropertyType = PropertyType.ATK;
    Label m_PropertyName, m_PropertyValue;
    bool propertyDirty;
    float timer;

    public void Display()
    {
        DisplayProperty();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    public void Dispose() => PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    protected override void OnDestroyed() => Dispose();
    void OnPlayerDataRefresh(PlayerDataType type) => propertyDirty = true;

    protected override void OnLateStep()
    {
        timer += Clocks.Step;
        if (timer <= 1) return;
        timer = 0;
        if (propertyDirty) DisplayProperty();
    }

    public void DisplayProperty()
    {
        propertyDirty = false;
        m_PropertyName.Write(Language.Get($"RolePropertyName_{m_PropertyType}"));
        m_PropertyValue.Write(GetPropertyValue(m_PropertyType));
    }

    public static string GetPropertyValue(PropertyType type)
    {
        var fight = PlayerDatas.Instance.extersion;
        return type is PropertyType.MinAtk or PropertyType.MaxAtk ? $"{Text(fight.MINATK)}-{Text(fight.MAXATK)}"
            : Text(UIHelper.GetPropertyValue(type));
        string Text(int value) => PlayerPropertyConfig.GetValueDescription((int)type, value, true);
    }
}

/// <summary>A row of the attribute list: the name with its value, or the description.</summary>
public class RoleAttrCell : CellView
{
    Label? m_Text;
    public void Display(string text) => m_Text.Write(text);
}

public class RoleAttrHead : RoleAttrCell;

public class RoleAttrText : RoleAttrCell;
