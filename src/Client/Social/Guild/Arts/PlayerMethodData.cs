using Vexal.UI;

/// <summary>What the hero has learned in his guild, and what he has given it and may spend there.</summary>
public class PlayerMethodData : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    const int RedPoint_key1 = 1070101, RedPoint_key2 = 1070104, OfList = 10701010, OfButton = 107010100;

    /// <summary>By art, in the order in which the server told them.</summary>
    public readonly OrderedDictionary<int, SkillsInformation> _DicSkill = [];
    public int _ContributionNumber { get; private set; }
    public int contribution => _ContributionNumber;
    /// <summary>The hero's level that an art needs.</summary>
    [Tunable("FamilyTechNeedLV")] public Dictionary<int, int> MethodDataNeedLVDic { get; private set; } = [];
    /// <summary>The highest level of a guild.</summary>
    public int FairyHallMax { get; private set; }

    public readonly Dictionary<int, Redpoint> MethodRedPointDic = [], MethodRedPointBtnDic = [];
    readonly Redpoint redPointStre1 = new(MainRedDot.FAIRY_REDPOINT_KEY2, RedPoint_key1),
        redPointStre2 = new(MainRedDot.FAIRY_REDPOINT_KEY2, RedPoint_key2);
    public Redpoint fairyHeartRedpoint => redPointStre1;

    /// <summary>An art that was known has another level.</summary>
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

    /// <summary>The row of the next level; none at the highest.</summary>
    public static FamilyTechConfig? Next(SkillsInformation art) => FamilyTechConfig.Get(art.SkillID + 1);

    public void MethodHA504(HA504_tagMCPlayerTechInfo info)
    {
        foreach (var told in info.TechInfoList ?? [])
        {
            bool known = _DicSkill.TryGetValue(told.TechID, out var art);
            art ??= _DicSkill[told.TechID] = new();
            (art.id, art.SkillID, art.SkillLV) = (told.TechID, Skill_ID(told.TechID, told.TechLV), told.TechLV);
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

    /// <summary>The guild can be raised, and the hero is one of those who may.</summary>
    public void FairyAuHallRedPoint() => redPointStre2.Lit = CanRaiseHall;

    /// <summary>Funds that just suffice are enough.</summary>
    public bool CanRaiseHall => Hero.fairyData is { HasFairy: true, fairy: { } guild } mine && mine.IsCanFunc(PlayerFairyData.LimitFunc.CanLvUp)
        && guild.FamilyLV < FairyHallMax && FamilyConfig.Get(guild.FamilyLV)?.CanGrow((int)guild.FamilyMoney) == true;

    /// <summary>A dot for each art in the list and on the button that raises it; lit when the hero can pay its next level.</summary>
    void FairyAuMethodRedPoint()
    {
        bool open = FairyModel.Instance.fairyMethodToOpen;
        foreach (int id in _DicSkill.Keys)
        {
            if (MethodRedPointDic.ContainsKey(id)) continue;
            MethodRedPointDic[id] = new(RedPoint_key1, OfList + id);
            MethodRedPointBtnDic[id] = new(OfList + id, OfButton + 11 * id);
        }
        foreach (var (id, point) in MethodRedPointBtnDic)
            point.Lit = open && _DicSkill.TryGetValue(id, out var art) && MethodDataNeedLVDic.TryGetValue(id, out int level)
                && Hero.baseData.LV >= level && Next(art) is { } next && _ContributionNumber >= next.needPoint;
    }
}
