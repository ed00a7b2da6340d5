using System.Globalization;

namespace Vexal.UI;

/// <summary>A title that the hero owns.</summary>
public partial class TitleData
{
    public int id;
    public bool isEquiped;
    public DateTime gainTime;
    /// <summary>True once listeners have been told that the title has expired.</summary>
    internal bool outTimeNotify;
}

/// <summary>The tabs of the title window. From 1 on they match the types of the table.</summary>
public enum TitleType { None = -1, Get, Activity, Vip, Achivement }

/// <summary>The titles that the hero has earned, and the one that he wears. Some expire.</summary>
public partial class TitleModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const string TITLEKEY = "Title";
    public const int Function = FuncIds.Titles;
    const uint EquippedFlag = 1;
    const int UnknownTitle = -1;

    readonly OrderedDictionary<int, TitleData> roletitles = [];
    readonly Redpoint m_TitleRedpoint = new(10101, 1010104);

    /// <summary>False until the hero has entered the world. Titles that arrive before are not new.</summary>
    public bool serverInited { get; private set; }
    /// <summary>A new title has given points for the roots. The player is reminded when he opens the title window.</summary>
    public bool reikiPointRemindSymble { get; private set; }
    /// <summary>The title that is selected, and the list that it is selected from.</summary>
    public int presentSelectTitle { get; set; }
    public List<int> roleTitleList { get; } = [];
    public Redpoint titleRedpoint => m_TitleRedpoint;

    /// <summary>Raised when the hero gains, loses or wears a title, or when one expires.</summary>
    public event Action? OnRefreshGainTitle;

    static ReikiRootModel Roots => ReikiRootModel.Instance;

    public override void Init()
    {
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpen;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
    }

    public override void UnInit()
    {
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpen;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
    }

    public void OnBeforePlayerDataInitialize()
    {
        serverInited = false;
        roletitles.Clear();
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        UpdateRedpoint();
    }

    public TitleData? GetGainTitle(int id) => roletitles.GetValueOrDefault(id);
    public TitleData? GetTitleEquip() => roletitles.Values.FirstOrDefault(static title => title.isEquiped);
    public OrderedDictionary<int, TitleData> GetAllGainTitle() => roletitles;
    public bool IsTitleEquip(uint state) => (state & EquippedFlag) != 0;

    /// <summary>True if the hero owns the title and it has not expired. Titles without a row in the table don't count.</summary>
    public bool IsTitleGain(int id) =>
        roletitles.ContainsKey(id) && GetDuration(id) is var limit && (limit == 0 || limit > 0 && GetTitleSurplusSeconds(id) > 0);

    static int GetDuration(int id) => DienstgradConfig.Get(id)?.Prescription ?? UnknownTitle;

    public int GetTitleSurplusSeconds(int id) => GetGainTitle(id) is { } title && GetDuration(id) is > 0 and var limit
        ? (int)Math.Clamp((title.gainTime.AddSeconds(limit) - TimeUtility.ServerNow).TotalSeconds, 0, int.MaxValue) : 0;

    static string GetNewMarkKey(int id) => $"{TITLEKEY}{PlayerDatas.Instance.baseData.PlayerID}{id}";
    /// <summary>True for a title that was gained during the game and has not been seen yet.</summary>
    public bool IsNewGet(int id) => IsTitleGain(id) && LocalSave.GetBool(GetNewMarkKey(id));
    public void SetGet(int id, bool get) => LocalSave.SetBool(GetNewMarkKey(id), get);

    public void SetTitlesGet()
    {
        foreach (int id in roletitles.Keys) if (LocalSave.GetBool(GetNewMarkKey(id))) SetGet(id, false);
        UpdateRedpoint();
    }

    public void UpdateRedpoint() => m_TitleRedpoint.state =
        FuncOpen.Instance.IsFuncOpen(Function) && roletitles.Keys.Any(IsNewGet) ? RedPointState.Simple : RedPointState.None;

    void OnFuncStateChange(int function) { if (function == Function) UpdateRedpoint(); }

    void OnTitlesChanged()
    {
        Signals.RaiseEach(OnRefreshGainTitle);
        UpdateRedpoint();
    }

    public void OnRoleTitleRefresh(H0335_tagPlayerDienstgradPack pack)
    {
        if (pack.Items is not { Length: > 0 } titles) return;
        foreach (var title in titles) SetTitleData(title.GradID, title.State, title.CreateTime);
        OnTitlesChanged();
    }

    public void OnRoleTitleRefresh(H0336_tagPlayerGetDienstgrad gain)
    {
        int id = (int)gain.GradID;
        SetTitleData(gain.GradID, 0, gain.CreateTime);
        if (serverInited)
        {
            SetGet(id, true);
            if (id == Roots.titleAddPoint.titleId) TryOpenReikiRootPointRemind();
        }
        OnTitlesChanged();
    }

    public void OnRoleTitleRefresh(H0337_tagPlayerDelDienstgrad lost)
    {
        roletitles.Remove(lost.GradID);
        OnTitlesChanged();
    }

    public void OnRoleTitleRefresh(H0439_tagPlayerChangeDienstgrad worn)
    {
        foreach (var title in roletitles.Values) title.isEquiped = title.id == worn.GradID;
        Signals.RaiseEach(OnRefreshGainTitle);
    }

    void SetTitleData(uint id, uint state, string createTime)
    {
        if (!roletitles.TryGetValue((int)id, out var title)) roletitles.Add((int)id, title = new() { id = (int)id });
        (title.isEquiped, title.outTimeNotify) = (IsTitleEquip(state), false);
        if (DateTime.TryParse(UIHelper.GetTime(createTime ?? ""), CultureInfo.InvariantCulture, out var time)) title.gainTime = time;
        else DebugEx.LogErrorFormat("Title {0} was gained at no readable time: {1}", id, createTime);
    }

    /// <summary>Removes an expired title from the hero's name at once.</summary>
    void OnSecond()
    {
        foreach (var title in roletitles.Values.Where(title => !title.outTimeNotify && !IsTitleGain(title.id)).ToArray())
        {
            title.outTimeNotify = true;
            if (title.isEquiped) PlayerDatas.Instance.hero?.RequestName();
            OnTitlesChanged();
        }
    }

    public void TryOpenReikiRootPointRemind()
    {
        reikiPointRemindSymble = !WindowCenter.Instance.IsOpen<RoleTitle>();
        if (reikiPointRemindSymble) return;
        var (title, pointsPerLevel) = Roots.titleAddPoint;
        int levels = Math.Max(0, PlayerDatas.Instance.baseData.LV + 1 - Roots.reikiPointAutoAddLevel);
        ConfirmCancel.ShowRealmPopConfirm(Language.Get("Mail101"),
            Language.Get("ReikiRootAddPointRemind_2", DienstgradConfig.Get(title)?.Name, levels * pointsPerLevel),
            Language.Get("GotoAddPoint"), static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RolePoint));
    }

    void OnWindowOpen(Window window) { if (reikiPointRemindSymble && window is RoleTitle) TryOpenReikiRootPointRemind(); }
    void OnStageLoadFinish() => reikiPointRemindSymble = false;
}
