using Vexal.UI;

/// <summary>The hero's guild skills, and the contribution points that he can spend on them.</summary>
public class PlayerMethodData : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    const int RedPoint_key1 = 1070101, RedPoint_key2 = 1070104, ListRedpointBase = 10701010, ButtonRedpointBase = 107010100;

    /// <summary>By skill id, in the order in which the server sent them.</summary>
    public readonly OrderedDictionary<int, SkillsInformation> _DicSkill = [];
    public int _ContributionNumber { get; private set; }
    public int contribution => _ContributionNumber;
    /// <summary>Skill id → required level of the hero.</summary>
    [Tunable("FamilyTechNeedLV")] public Dictionary<int, int> MethodDataNeedLVDic { get; private set; } = [];
    /// <summary>The maximum level of a guild.</summary>
    public int FairyHallMax { get; private set; }

    public readonly Dictionary<int, Redpoint> MethodRedPointDic = [], MethodRedPointBtnDic = [];
    readonly Redpoint redPointStre1 = new(MainRedDot.FAIRY_REDPOINT_KEY2, RedPoint_key1),
        redPointStre2 = new(MainRedDot.FAIRY_REDPOINT_KEY2, RedPoint_key2);
    public Redpoint fairyHeartRedpoint => redPointStre1;

    /// <summary>The level of a known skill has changed.</summary>
    public static event Action? EventHA504;
    public static event Action? Event_CepaContribution;

    static PlayerDatas Hero => PlayerDatas.Instance;

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (var row in FamilyConfig.GetValues()) FairyHallMax = Math.Max(FairyHallMax, row.familyLV);
        Hero.fairyData.OnRefreshFairyInfo += OnRefreshFairyInfo;
        Hero.fairyData.OnRefreshFairyMine += OnRefreshFairyMine;
        Hero.playerDataRefreshEvent += Updatefighting;
    }

    public override void UnInit()
    {
        Hero.fairyData.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        Hero.fairyData.OnRefreshFairyMine -= OnRefreshFairyMine;
        Hero.playerDataRefreshEvent -= Updatefighting;
    }

    public void OnBeforePlayerDataInitialize() => _ContributionNumber = 0;

    public void OnSwitchAccount()
    {
        _DicSkill.Clear();
        redPointStre2.state = RedPointState.None;
        FairyAuMethodRedPoint();
    }

    public void OnPlayerLoginOk() => FairyAuMethodRedPoint();

    public static int Skill_ID(int id, int lv) => id * 1000 + lv;

    /// <summary>The row of the next level, or null at the highest.</summary>
    public static FamilyTechConfig? GetNextLevel(SkillsInformation skill) => FamilyTechConfig.Get(skill.SkillID + 1);

    public void MethodHA504(HA504_tagMCPlayerTechInfo info)
    {
        foreach (var techInfo in info.TechInfoList ?? [])
        {
            bool known = _DicSkill.TryGetValue(techInfo.TechID, out var skill);
            skill ??= _DicSkill[techInfo.TechID] = new();
            (skill.id, skill.SkillID, skill.SkillLV) = (techInfo.TechID, Skill_ID(techInfo.TechID, techInfo.TechLV), techInfo.TechLV);
            if (known) Signals.RaiseEach(EventHA504);
        }
        FairyAuMethodRedPoint();
    }

    public void CepaContribution(int value)
    {
        _ContributionNumber = value;
        FairyAuMethodRedPoint();
        Signals.RaiseEach(Event_CepaContribution);
    }

    void OnRefreshFairyInfo()
    {
        FairyAuHallRedPoint();
        FairyAuMethodRedPoint();
    }

    void OnRefreshFairyMine()
    {
        if (!Hero.fairyData.HasFairy) OnRefreshFairyInfo();
    }

    void Updatefighting(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) FairyAuMethodRedPoint();
    }

    /// <summary>Lit if the guild can level up and the hero has the right to do it.</summary>
    public void FairyAuHallRedPoint() => redPointStre2.IsOn = CanLevelUpGuild;

    /// <summary>True if the funds reach the price of the next guild level and the hero has the right to level up.</summary>
    public bool CanLevelUpGuild => Hero.fairyData is { HasFairy: true, fairy: { } guild } mine && mine.IsCanFunc(PlayerFairyData.LimitFunc.CanLvUp)
        && guild.FamilyLV < FairyHallMax && FamilyConfig.Get(guild.FamilyLV)?.CanLevelUp((int)guild.FamilyMoney) == true;

    /// <summary>Updates the red points of each skill. They are lit if the hero can pay for the next level.</summary>
    void FairyAuMethodRedPoint()
    {
        bool open = FairyModel.Instance.fairyMethodToOpen;
        foreach (int id in _DicSkill.Keys)
        {
            if (MethodRedPointDic.ContainsKey(id)) continue;
            MethodRedPointDic[id] = new(RedPoint_key1, ListRedpointBase + id);
            MethodRedPointBtnDic[id] = new(ListRedpointBase + id, ButtonRedpointBase + 11 * id);
        }
        foreach (var (id, redpoint) in MethodRedPointBtnDic)
            redpoint.IsOn = open && _DicSkill.TryGetValue(id, out var skill) && MethodDataNeedLVDic.TryGetValue(id, out int level)
                && Hero.baseData.LV >= level && GetNextLevel(skill) is { } next && _ContributionNumber >= next.needPoint;
    }
}
