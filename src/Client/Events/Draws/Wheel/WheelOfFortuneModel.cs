namespace Vexal.UI;

/// <summary>Wheel of fortune. A turn costs diamonds and brings others. The VIP level decides how many turns the hero has a day.</summary>
public class WheelOfFortuneModel() : HubActivity(16)
{
    const string Notice = "BindJadeNotice";

    [Tunable("BindJadeWheelCfg")] public int NeedJade { get; private set; }
    /// <summary>Minimum profit in diamonds that is announced to everybody.</summary>
    [Tunable("BindJadeWheelNotice")] int worthTelling { get; set; }

    public AngleClass[] AngleList { get; private set; } = [];
    /// <summary>Field on which the last turn ended, counted from 1; 0 for none.</summary>
    public int Lattice { get; private set; }
    /// <summary>Number of turns used today.</summary>
    public int Number { get; private set; }
    /// <summary>Angle at which the pointer stopped. It is saved on this machine.</summary>
    public float AngleSave { get; private set; }
    bool isHere;

    public event Action<float>? WheelOfFortuneUpdate;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static string StrKey => $"IsOpenFiaryJadeRedPoint{Hero.PlayerID}";
    static string SeenKey => $"WheelOfRedPoint{Hero.PlayerID}";
    static int Today => Clocks.Device.DayOfYear;

    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.Wheel);
    protected override RedPointState Dot => LocalSave.GetInt(SeenKey) == Today ? RedPointState.None : RedPointState.Simple;

    /// <summary>Diamonds won in the last turn.</summary>
    public int Won => AngleList.ElementAtOrDefault(Lattice - 1)?.Holds ?? 0;
    public int TurnsLeft => Math.Max(0, TurnsADay - Number);
    static int TurnsADay => VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.BindJadeWheel);

    /// <summary>The next VIP level with more turns a day, and how many more; (0, 0) if there is none.</summary>
    public static (int Rank, int More) NextRank => VipModel.Instance.GetPrivilegeVipLv(VipPrivilegeType.BindJadeWheel, TurnsADay) is >= 0 and var rank
        ? (rank, VipPrivilegeConfig.GetVipPrivilegeData(VipPrivilegeType.BindJadeWheel, rank) - TurnsADay) : (0, 0);

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        AngleList = AngleClass.Read(FuncConfigConfig.Get("BindJadeWheelCfg"));
        FuncOpen.Instance.OnFuncStateChangeEvent += func => { if (func == FuncIds.Wheel) Turn(); };
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.VIPLv) UpdateRedpoint(); };
        // The server's notice about the hero's own win is hidden. AnnounceWin shows it after the wheel has stopped.
        SysNotifyMgr.Instance.RegisterCondition(Notice, static (_, told) => $"{told.FirstOrDefault()}" != UIHelper.ServerStringTrim(Hero.PlayerName));
    }

    public override void OnBeforePlayerDataInitialize() => (isHere, Lattice, Number) = (false, 0, 0);

    public override void OnPlayerLoginOk()
    {
        (isHere, AngleSave) = (true, LocalSave.GetFloat(StrKey));
        base.OnPlayerLoginOk();
    }

    /// <summary>Turns the red point off for today after the player has opened the page.</summary>
    internal void See()
    {
        LocalSave.SetInt(SeenKey, Today);
        UpdateRedpoint();
    }

    public void StartTheDraw() => GameNetSystem.Instance.SendInfo(new CA517_tagCMStartBindJadeWheel());

    /// <summary>Handles the result of a turn. The record sent at login has no field and only sets the number of turns.</summary>
    public void BindJadeWheelResult(HA324_tagMCBindJadeWheelResult result)
    {
        (Lattice, Number) = (result.Index, result.Cnt);
        if (!isHere || Lattice == 0) return;
        if (AngleList.ElementAtOrDefault(Lattice - 1) is { } field)
        {
            AngleSave = field.Stop(Chance.Float(0, 1), AngleSave);
            LocalSave.SetFloat(StrKey, AngleSave);
        }
        // If the window is closed, there is no animation to wait for, and the notice is shown at once.
        if (WheelOfFortuneUpdate is null) Tell(Won);
        Signals.RaiseEach(WheelOfFortuneUpdate, AngleSave);
        UpdateRedpoint();
    }

    /// <summary>Shows the notice about the hero's own win, if the profit is large enough.</summary>
    internal void Tell(int won)
    {
        if (won - NeedJade >= worthTelling) SysNotifyMgr.Instance.ShowTip(Notice, UIHelper.ServerStringTrim(Hero.PlayerName), won);
    }
}
