namespace Vexal.UI;

/// <summary>Wheel of fortune. A turn costs diamonds and brings others. The VIP level decides how many turns the hero has a day.</summary>
public class WheelOfFortuneModel() : EventTabModel(order: 16)
{
    const string NoticeKey = "BindJadeNotice";

    [Tunable("BindJadeWheelCfg")] public int NeedJade { get; private set; }
    /// <summary>Minimum profit in diamonds that is announced to everybody.</summary>
    [Tunable("BindJadeWheelNotice")] int minAnnouncedProfit { get; set; }

    public AngleClass[] AngleList { get; private set; } = [];
    /// <summary>Field on which the last turn ended, counted from 1; 0 for none.</summary>
    public int Lattice { get; private set; }
    /// <summary>Number of turns used today.</summary>
    public int Number { get; private set; }
    /// <summary>Angle at which the pointer stopped. It is saved on this machine.</summary>
    public float AngleSave { get; private set; }
    bool isLoggedIn;

    public event Action<float>? WheelOfFortuneUpdate;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static string StrKey => $"IsOpenFiaryJadeRedPoint{Hero.PlayerID}";
    static string SeenKey => $"WheelOfRedPoint{Hero.PlayerID}";
    static int Today => Clocks.Now.DayOfYear;

    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.Wheel);
    protected override RedPointState OpenRedPointState => LocalSave.GetInt(SeenKey) == Today ? RedPointState.None : RedPointState.Simple;

    /// <summary>Diamonds won in the last turn.</summary>
    public int WonDiamonds => AngleList.ElementAtOrDefault(Lattice - 1)?.Diamonds ?? 0;
    public int TurnsLeft => Math.Max(0, DailyTurns - Number);
    static int DailyTurns => VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.BindJadeWheel);

    /// <summary>The next VIP level with more turns a day, and how many more; (0, 0) if there is none.</summary>
    public static (int Rank, int More) NextVipLevel =>
        VipModel.Instance.GetPrivilegeVipLv(VipPrivilegeType.BindJadeWheel, DailyTurns) is >= 0 and var rank
        ? (rank, VipPrivilegeConfig.GetVipPrivilegeData(VipPrivilegeType.BindJadeWheel, rank) - DailyTurns) : (0, 0);

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        AngleList = AngleClass.Read(FuncConfigConfig.Get("BindJadeWheelCfg"));
        FuncOpen.Instance.OnFuncStateChangeEvent += func => { if (func == FuncIds.Wheel) OnStateChanged(); };
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.VIPLv) UpdateRedpoint(); };
        // The server's notice about the hero's own win is hidden. AnnounceWin shows it after the wheel has stopped.
        SysNotifyMgr.Instance.RegisterCondition(NoticeKey,
            static (_, told) => $"{told.FirstOrDefault()}" != UIHelper.ServerStringTrim(Hero.PlayerName));
    }

    public override void OnBeforePlayerDataInitialize() => (isLoggedIn, Lattice, Number) = (false, 0, 0);

    public override void OnPlayerLoginOk()
    {
        (isLoggedIn, AngleSave) = (true, LocalSave.GetFloat(StrKey));
        base.OnPlayerLoginOk();
    }

    /// <summary>Turns the red point off for today after the player has opened the page.</summary>
    internal override void MarkAsSeen()
    {
        LocalSave.SetInt(SeenKey, Today);
        UpdateRedpoint();
    }

    public void StartTheDraw() => GameNetSystem.Instance.SendInfo(new CA517_tagCMStartBindJadeWheel());

    /// <summary>Handles the result of a turn. The record sent at login has no field and only sets the number of turns.</summary>
    public void BindJadeWheelResult(HA324_tagMCBindJadeWheelResult result)
    {
        (Lattice, Number) = (result.Index, result.Cnt);
        if (!isLoggedIn || Lattice == 0) return;
        if (AngleList.ElementAtOrDefault(Lattice - 1) is { } field)
        {
            AngleSave = field.GetStopAngle(Chance.Float(0, 1), AngleSave);
            LocalSave.SetFloat(StrKey, AngleSave);
        }
        // If the window is closed, there is no animation to wait for, and the notice is shown at once.
        if (WheelOfFortuneUpdate is null) AnnounceWin(WonDiamonds);
        Signals.RaiseEach(WheelOfFortuneUpdate, AngleSave);
        UpdateRedpoint();
    }

    /// <summary>Shows the notice about the hero's own win, if the profit is large enough.</summary>
    internal void AnnounceWin(int won)
    {
        if (won - NeedJade >= minAnnouncedProfit) SysNotifyMgr.Instance.ShowTip(NoticeKey, UIHelper.ServerStringTrim(Hero.PlayerName), won);
    }
}
