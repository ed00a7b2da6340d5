namespace Vexal.UI;

/// <summary>
/// The five reiki roots. The player distributes free points, sees a preview of the attributes and confirms. Closing the window discards
/// unconfirmed points.
/// </summary>
public class ReikiRootWin : Window
{
    const int OfferId = 11, PreviewPoints = 10;
    const float ExpertSkillNoticeDelay = 0.3f;
    /// <summary>
    /// Part of a frame's time that counts for this delay. While another page loads, one frame can take longer than the whole delay, and the notice
    /// would open over that page.
    /// </summary>
    const float MaxNoticeStep = 0.03f;

    ReikiRootBehaviour?[] m_Roots = [];
    PropertyBehaviour?[] m_Properties = [];
    Label m_FreePoint, m_RootName, m_Quality, m_PerPoint, m_Neighbours, m_Hint, m_ResetPrice;
    PressButton m_Recommend, m_Confirm, m_Reset, m_GetWays, m_Offer;

    readonly Dictionary<int, int> pendingPoints = [];
    int selected;
    /// <summary>Seconds until a window tells the player about a newly available expert skill.</summary>
    float expertSkillNoticeTimer;

    static ReikiRootModel Model => ReikiRootModel.Instance;
    int RemainingPoints => Model.freePoint - pendingPoints.Values.Sum();

    protected override void AddListeners()
    {
        m_Recommend.AddListener(DistributeRecommended);
        m_Confirm.AddListener(Confirm);
        m_Reset.AddListener(static () => WindowCenter.Instance.Open<ReikiRootResetWin>());
        m_GetWays.AddListener(static () => RealmRecommandEquipGetWayWin.Show(Model.reikiRootGetWays));
        m_Offer.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.OpenServerGift2));
        foreach (var root in m_Roots) if (root.IfAlive() is { } live) (live.chosen, live.addPoints) = (Select, AddPoints);
    }

    protected override void OnPreOpen()
    {
        pendingPoints.Clear();
        var roots = Model.reikiRoots;
        selected = roots.Contains(Model.selectReikiRoot) ? Model.selectReikiRoot : roots.FirstOrDefault();
        (Model.selectReikiRoot, Model.openFromTreasureSkill) = (0, false);
        Model.onReikiRootPointRefresh += OnPointsChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        Display();
    }

    protected override void OnPreClose()
    {
        pendingPoints.Clear();
        expertSkillNoticeTimer = 0;
        Model.onReikiRootPointRefresh -= OnPointsChanged;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    }

    /// <summary>Refreshes the attributes, because attack and luck are shown with the hero's total values.</summary>
    void OnPlayerDataRefresh(PlayerDataType type) { if (type is PlayerDataType.MAXATK or PlayerDataType.LuckValue) DisplayProperties(); }

    void OnPointsChanged()
    {
        if (RemainingPoints < 0) pendingPoints.Clear();
        Display();
        if (!TreasureSkillModel.Instance.newSatisfyActiveExpertDirty) return;
        TreasureSkillModel.Instance.newSatisfyActiveExpertDirty = false;
        expertSkillNoticeTimer = ExpertSkillNoticeDelay;
    }

    /// <summary>Opens the window for the new expert skill after the one for a root's quality was closed.</summary>
    protected override void LateUpdate()
    {
        if (expertSkillNoticeTimer <= 0) return;
        var windows = WindowCenter.Instance;
        if (windows.IsOpen<ReikiRootQualityPromoteWin>() || windows.IsWaitingToOpen(nameof(ReikiRootQualityPromoteWin))) expertSkillNoticeTimer =
            ExpertSkillNoticeDelay;
        else if ((expertSkillNoticeTimer -= MathF.Min(Clocks.Step, MaxNoticeStep)) <= 0) windows.Open<ReikiGotoSkillLevelUpWin>();
    }

    void Select(int root)
    {
        selected = root;
        Display();
    }

    /// <summary>Adds or removes unconfirmed points, within the points that are available.</summary>
    void AddPoints(int root, int points)
    {
        int before = pendingPoints.GetValueOrDefault(root);
        pendingPoints[root] = Math.Clamp(before + Math.Min(points, RemainingPoints), 0, before + RemainingPoints);
        selected = root;
        Display();
    }

    /// <summary>Distributes all free points as recommended for the hero's job.</summary>
    void DistributeRecommended()
    {
        pendingPoints.Clear();
        var given = CalculateRecommended(Model.freePoint, GeneralDefine.rootShares.GetValueOrDefault(PlayerDatas.Instance.baseData.Job) ?? [],
            Model.GetReikiRootFreePoint);
        foreach (var (root, points) in given) pendingPoints[root] = points;
        Display();
    }

    internal static Dictionary<int, int> CalculateRecommended(int points, int[][] shares, Func<int, int> getPoints)
    {
        var given = new Dictionary<int, int>();
        var recommended = Array.FindAll(shares, static one => one is [_, > 0]);
        for (; points > 0 && recommended.Length > 0; points--)
        {
            int root = recommended.MinBy(one => (getPoints(one[0]) + given.GetValueOrDefault(one[0])) / (float)one[1])![0];
            given[root] = given.GetValueOrDefault(root) + 1;
        }
        return given;
    }

    void Confirm()
    {
        var pending = pendingPoints.Where(static one => one.Value > 0).ToArray();
        if (pending.Length == 0) return;
        pendingPoints.Clear();
        Model.SendAddPoint([.. pending.Select(static one => (byte)one.Key)], [.. pending.Select(static one => (uint)one.Value)]);
    }

    void Display()
    {
        var roots = Model.reikiRoots;
        for (int i = 0; i < m_Roots.Length; i++)
        {
            m_Roots[i].SetActive(i < roots.Count);
            if (i < roots.Count)
                m_Roots[i].IfAlive()?.Display(roots[i], pendingPoints.GetValueOrDefault(roots[i]), RemainingPoints > 0, roots[i] == selected);
        }
        m_FreePoint.Write($"{RemainingPoints}");
        bool hasPending = pendingPoints.Values.Any(static points => points > 0);
        if (m_Confirm.IfAlive() is { } confirm) confirm.Interactable = hasPending;
        m_Hint.SetActive(hasPending || RemainingPoints > 1);
        m_Hint.Write(Language.Get(hasPending ? "Root_NotApplied" : "Root_Hold"));
        m_Recommend.SetActive(Model.freePoint > 0);
        m_Reset.SetActive(roots.Exists(static root => Model.GetReikiRootFreePoint(root) > 0));
        m_ResetPrice.Write(ReikiRootResetWin.Price);
        m_GetWays.SetActive(Model.reikiRootGetWays.Length > 0);
        m_Offer.SetActive(OSGiftModel.Instance.IsGiftExist(OfferId));
        DisplaySelected();
        DisplayProperties();
    }

    void DisplaySelected()
    {
        if (ReikiRootConfig.Get(selected) is not { } row) return;
        int points = Model.GetReikiRootPoint(selected) + pendingPoints.GetValueOrDefault(selected), quality = row.GetQuality(points);
        m_RootName.Write(TipText.GetName(selected));
        m_Quality.Write(quality < row.qualityPoints.Length ? Language.Get("Root_NextQuality", quality, row.qualityPoints[quality])
            : Language.Get("Root_BestQuality", quality));
        m_PerPoint.Write(string.Join("\n", row.attrs.Select(static gain => PlayerPropertyConfig.GetFullDescription(gain.x, gain.y * PreviewPoints))));
        m_Neighbours.Write(string.Join(", ", row.preRoot.Concat(row.nextRoot).Select(static one => $"{TipText.GetName(one.x)} {one.y}")));
    }

    /// <summary>Shows the attributes from all roots and the gain from unconfirmed points.</summary>
    void DisplayProperties()
    {
        var gains = new Dictionary<int, int>();
        foreach (int root in Model.reikiRoots)
            foreach (var gain in ReikiRootConfig.Get(root)?.attrs ?? [])
                gains[gain.x] = gains.GetValueOrDefault(gain.x) + gain.y * pendingPoints.GetValueOrDefault(root);
        int line = 0;
        foreach (var (property, add) in gains.OrderBy(static one => one.Key))
            if (line < m_Properties.Length) m_Properties[line++].IfAlive()?.DisplayReiki(property, Model.GetReikiPropertyValue(property), add);
        for (int i = 0; i < m_Properties.Length; i++) m_Properties[i].SetActive(i < line);
    }
}

/// <summary>One root. Holding the plus or minus button down repeats it.</summary>
public class ReikiRootBehaviour : Component
{
    Picture m_Ground, m_Icon, m_Chosen;
    Label m_Name, m_Value, m_Pending;
    PressButton m_Select;
    LongPressButton m_Add, m_Reduce;

    internal Action<int>? chosen;
    internal Action<int, int>? addPoints;
    int root;

    protected override void OnCreated()
    {
        m_Select.AddListener(() => chosen?.Invoke(root));
        Bind(m_Add, 1);
        Bind(m_Reduce, -1);
    }

    void Bind(LongPressButton? button, int points)
    {
        button.AddListener(() => addPoints?.Invoke(root, points));
        button.IfAlive()?.onPress.Add(() => addPoints?.Invoke(root, points));
    }

    public void Display(int root, int pending, bool hasFree, bool isChosen)
    {
        this.root = root;
        m_Ground.SetSprite($"XT_LGDT_{root}");
        m_Icon.SetSprite($"XT_LG_{root}");
        m_Name.Write(TipText.GetName(root));
        m_Value.Write($"{ReikiRootModel.Instance.GetReikiRootPoint(root)}");
        m_Pending.SetActive(pending > 0);
        m_Pending.Write($"+{pending}");
        m_Chosen.SetActive(isChosen);
        m_Add.SetActive(hasFree || pending > 0);
        m_Reduce.SetActive(hasFree || pending > 0);
        if (m_Add.IfAlive() is { } add) add.Interactable = hasFree;
        if (m_Reduce.IfAlive() is { } reduce) reduce.Interactable = pending > 0;
    }
}
