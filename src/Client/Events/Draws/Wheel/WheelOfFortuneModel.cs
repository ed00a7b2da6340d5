namespace Vexal.UI;

/// <summary>The mill wheel. A turn costs some diamonds and brings others; how many turns a day there are hangs on the hero's rank.</summary>
public class WheelOfFortuneModel() : HubActivity(16)
{
    const string Notice = "BindJadeNotice";

    [Tunable("BindJadeWheelCfg")] public int NeedJade { get; private set; }
    /// <summary>From this gain on everybody hears of it.</summary>
    [Tunable("BindJadeWheelNotice")] int worthTelling { get; set; }

    public AngleClass[] AngleList { get; private set; } = [];
    /// <summary>The field of the last turn, from 1 on; 0 for none.</summary>
    public int Lattice { get; private set; }
    /// <summary>Turns that he has had today.</summary>
    public int Number { get; private set; }
    /// <summary>Where the pointer rests.</summary>
    public float AngleSave { get; private set; }
    bool isHere;

    public event Action<float>? WheelOfFortuneUpdate;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static string StrKey => $"IsOpenFiaryJadeRedPoint{Hero.PlayerID}";
    static string SeenKey => $"WheelOfRedPoint{Hero.PlayerID}";
    static int Today => Clocks.Device.DayOfYear;

    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.Wheel);
    protected override RedPointState Dot => LocalSave.GetInt(SeenKey) == Today ? RedPointState.None : RedPointState.Simple;

    /// <summary>What the wheel holds at the place of the last turn.</summary>
    public int Won => AngleList.ElementAtOrDefault(Lattice - 1)?.Holds ?? 0;
    public int TurnsLeft => Math.Max(0, TurnsADay - Number);
    static int TurnsADay => VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.BindJadeWheel);

    /// <summary>The next rank that may turn it more often, and how many times more; none for the best.</summary>
    public static (int Rank, int More) NextRank => VipModel.Instance.GetPrivilegeVipLv(VipPrivilegeType.BindJadeWheel, TurnsADay) is >= 0 and var rank
        ? (rank, VipPrivilegeConfig.GetVipPrivilegeData(VipPrivilegeType.BindJadeWheel, rank) - TurnsADay) : (0, 0);

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        AngleList = AngleClass.Read(FuncConfigConfig.Get("BindJadeWheelCfg"));
        FuncOpen.Instance.OnFuncStateChangeEvent += func => { if (func == FuncIds.Wheel) Turn(); };
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.VIPLv) UpdateRedpoint(); };
        // He sees his own luck when the wheel has stopped.
        SysNotifyMgr.Instance.RegisterCondition(Notice, static (_, told) => $"{told.FirstOrDefault()}" != UIHelper.ServerStringTrim(Hero.PlayerName));
    }

    public override void OnBeforePlayerDataInitialize() => (isHere, Lattice, Number) = (false, 0, 0);

    public override void OnPlayerLoginOk()
    {
        (isHere, AngleSave) = (true, LocalSave.GetFloat(StrKey));
        base.OnPlayerLoginOk();
    }

    /// <summary>Enough for today.</summary>
    internal void See()
    {
        LocalSave.SetInt(SeenKey, Today);
        UpdateRedpoint();
    }

    public void StartTheDraw() => GameNetSystem.Instance.SendInfo(new CA517_tagCMStartBindJadeWheel());

    /// <summary>At a login the server only tells how often he has turned it.</summary>
    public void BindJadeWheelResult(HA324_tagMCBindJadeWheelResult result)
    {
        (Lattice, Number) = (result.Index, result.Cnt);
        if (!isHere || Lattice == 0) return;
        if (AngleList.ElementAtOrDefault(Lattice - 1) is { } field)
        {
            AngleSave = field.Stop(Chance.Float(0, 1), AngleSave);
            LocalSave.SetFloat(StrKey, AngleSave);
        }
        // Nobody looks any more: he hears of it at once.
        if (WheelOfFortuneUpdate is null) Tell(Won);
        Signals.RaiseEach(WheelOfFortuneUpdate, AngleSave);
        UpdateRedpoint();
    }

    /// <summary>The wheel has stopped: now he may hear of it, too.</summary>
    internal void Tell(int won)
    {
        if (won - NeedJade >= worthTelling) SysNotifyMgr.Instance.ShowTip(Notice, UIHelper.ServerStringTrim(Hero.PlayerName), won);
    }
}
