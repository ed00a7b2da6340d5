using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>The tabs of the hunts' window; the first two also number the hunts.</summary>
public enum HappXBTitle { Best = 1, Rune, Store, Warehouse }

/// <summary>
/// Two hunts with a board each. One looks once or often at a time, for money, for tools or for nothing; what is found waits in a store of
/// its own. The server decides what that is.
/// </summary>
public partial class HappyXBModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>So many things wait in the chest.</summary>
    internal const int Most = 100;
    const int Lines = 30;
    const string Notice = "HappyXB";

    /// <summary>What the server has told of a hunt.</summary>
    public record XBTypeInfo(int luckValue, int[] freeTimes);

    readonly Dictionary<int, XBFuncSet> xbFuncSetDict = [];
    readonly Dictionary<int, XBTypeInfo> xbTypeInfoDict = [];
    /// <summary>Hunts of which the player wants to see what he has found at once.</summary>
    readonly HashSet<int> atOnce = [];
    /// <summary>Notices of his own good luck wait until he has seen it himself.</summary>
    readonly List<List<object?>> XBNotifyParms = [];
    /// <summary>A board brings to light what he has found, one thing after the other.</summary>
    bool unveils;

    /// <summary>The tab that is open.</summary>
    public HappXBTitle title { get; set; } = HappXBTitle.Best;
    /// <summary>Where he has looked last.</summary>
    internal int hunt { get; private set; } = (int)HappXBTitle.Best;
    /// <summary>A wish is on its way.</summary>
    public bool isXBCoolTime { get; set; }
    public int addXBScore { get; private set; }
    /// <summary>What was found last, in the order in which it is shown.</summary>
    public List<XBGetItem> rangelist { get; private set; } = [];

    public event Action<int>? StartXBEvent;
    public event Action? RefreshXBResultAct, RefreshXBTypeInfoAct;
    /// <summary>A page is asked to draw again: its tab, and 0 for one draw or 1 for many.</summary>
    public event Action<HappXBTitle, int>? RefreshAgainXBAct;

    static PackModel Packs => PackModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static string HeroName => UIHelper.ServerStringTrim(Hero.PlayerName);
    static string HAPPYXBITEMKEY => $"{Hero.PlayerID}HappyXBItemTime";
    static string USETOOLXBKey => $"{Hero.PlayerID}UseToolXB";

    public override void Init()
    {
        foreach (var kind in Hunts) xbFuncSetDict[(int)kind] = XBFuncSet.Read((int)kind, FuncConfigConfig.Get);
        SysNotifyMgr.Instance.RegisterCondition(Notice, SatisfyNotifyCondition);
        FollowRedPoints();
    }

    static readonly HappXBTitle[] Hunts = [HappXBTitle.Best, HappXBTitle.Rune];

    public void OnBeforePlayerDataInitialize()
    {
        (isXBCoolTime, isServerPrepare) = (false, false);
        XBNotifyParms.Clear();
        xbTypeInfoDict.Clear();
        rangelist = [];
    }

    public XBFuncSet GetXBFuncSet(int type) => xbFuncSetDict[type];
    public XBTypeInfo? GetXBInfoByType(int type) => xbTypeInfoDict.GetValueOrDefault(type);
    public XBGetItemConfig? GetXBItemConfigByType(int type) => XBGetItemConfig.For(XBGetItemConfig.GetValues(), type, Hero.LV);
    public List<XBGetItem> GetXBGetItemByID(int type) => [.. GetXBItemConfigByType(type)?.Board(Hero.Job, ItemConfig.Get) ?? []];

    public bool ShowsAtOnce(int type) => atOnce.Contains(type);
    public void ShowAtOnce(int type, bool on) { if (on) atOnce.Add(type); else atOnce.Remove(type); }

    /// <summary>Seconds until he may look for nothing; 0 for now, below 0 for never.</summary>
    public double FreeIn(int type) => GetXBInfoByType(type) is not { freeTimes: [var last, ..] } ? -1
        : GetXBFuncSet(type).FreeIn(XBFuncSet.One, last, TimeUtility.ExactSeconds);
    public bool IsHaveFreeXB(int type) => FreeIn(type) == 0;

    static int Held(int item) => Packs.GetItemCountByID(PackType.Item, item, true);
    public bool CheckIsXBTool(int itemId, int type) => GetXBFuncSet(type).costToolIds.Contains(itemId);
    public int ToolsFor(int type) => GetXBFuncSet(type).costToolIds is [var tool, ..] ? Held(tool) : 0;

    /// <summary>He would rather spend tools than money.</summary>
    public bool IsUseToolXB() => LocalSave.GetBool(USETOOLXBKey, true);
    public void SetUseToolXB(bool isToolXB) => LocalSave.SetBool(USETOOLXBKey, isToolXB);

    /// <summary>Tools, while there are enough of them and he wants to spend them.</summary>
    public int GetCostType(int type, int index, bool spendsTools)
    {
        var set = GetXBFuncSet(type);
        bool hasThem = set.costToolIds.Length > index && Held(set.costToolIds[index]) >= set.costToolNums[index];
        return spendsTools && hasThem ? XBFuncSet.ByTools : XBFuncSet.ByMoney;
    }

    /// <summary>Once or often; if he can't pay, he reads why.</summary>
    public void SendXBQuest(int type, int index, bool spendsTools = true)
    {
        var set = GetXBFuncSet(type);
        int cost = GetCostType(type, index, spendsTools);
        if (isXBCoolTime || !CheckIsEmptyGrid(PackType.Treasure, 1)) return;
        if (cost == XBFuncSet.ByMoney && UIHelper.GetMoneyCnt(set.MoneyType) < (ulong)set.xbPrices[index])
            SysNotifyMgr.Instance.ShowTip("LackMoney", set.MoneyType);
        else SendXBQuest(type, index, cost);
    }

    /// <summary>Asks the page of that tab to draw again: once for 0, often for 1.</summary>
    [Spare] public void SetAgainXBEvent(HappXBTitle xBTitle, int xbType) => Signals.RaiseEach(RefreshAgainXBAct, xBTitle, xbType);

    public void SendFree(int type) { if (!isXBCoolTime && CheckIsEmptyGrid(PackType.Treasure, 1)) SendXBQuest(type, XBFuncSet.One, XBFuncSet.Free); }

    void SendXBQuest(int type, int index, int costType)
    {
        (isXBCoolTime, hunt) = (true, type);
        GameNetSystem.Instance.SendInfo(new CA568_tagCMRequestTreasure
        {
            TreasureType = (byte)type, TreasureIndex = (byte)index, CostType = (byte)costType,
        });
        Signals.RaiseEach(StartXBEvent, index);
    }

    /// <summary>Whether there is room; if not, the player reads so.</summary>
    public bool CheckIsEmptyGrid(PackType type, int needGrid)
    {
        var (room, full) = type switch
        {
            PackType.Item => (Packs.GetEmptyGridCount(type), "BagFull"),
            PackType.RunePack => (VirtualPackModel.Instance.GetPackRemainCount(type), "RuneBagFull"),
            PackType.Treasure => (Most - Found.Count, "XBWarehouseFull"),
            _ => (int.MaxValue, ""),
        };
        if (room < needGrid) SysNotifyMgr.Instance.ShowTip(full);
        return room >= needGrid;
    }

    /// <summary>What waits in the store.</summary>
    public static IReadOnlyCollection<ItemModel> Found =>
        Packs.GetSinglePack(PackType.Treasure)?.GetAllItems().Values ?? (IReadOnlyCollection<ItemModel>)[];

    /// <summary>One thing into the pack where it belongs, or all of them.</summary>
    public void SendPutOutXBItem(PackType target, int index, bool isAll) => GameNetSystem.Instance.SendInfo(new CA309_tagCMDropItemToOtherPack
    {
        SrcBackpack = (byte)PackType.Treasure, DesBackPack = (byte)target, SrcIndex = (byte)index, IsAll = (byte)(isAll ? 1 : 0),
    });

    public void GetServerXBInfo(HA351_tagMCTreasureInfo info)
    {
        foreach (var one in info.TreasuerInfoList ?? [])
            xbTypeInfoDict[one.TreasureType] = new(one.LuckValue, [.. (one.FreeCountTime ?? []).Select(static time => (int)time)]);
        Signals.RaiseEach(RefreshXBTypeInfoAct);
        BestAndRuneXBRedPoint();
    }

    /// <summary>
    /// Found things come as places, things and counts: [[3,4151,10]]. They are shown in any order, so that the best is no earlier than the rest.
    /// </summary>
    public void GetServerXBResult(HA350_tagMCTreasureResult result)
    {
        XBNotifyParms.Clear();
        isXBCoolTime = false;
        addXBScore = result.AddTreasureScore;
        var found = (RecordReading.TryParse(UIHelper.ServerStringTrim(result.TreasureResult)) as JArray ?? []).OfType<JArray>()
            .Where(static one => one.Count >= 3).Select(static one => new XBGetItem((int)one[0], (int)one[1], (int)one[2])).ToArray();
        rangelist = [.. found.OrderBy(static _ => Chance.Float(0, 1))];
        SetXBResultRecord();
        Signals.RaiseEach(RefreshXBResultAct);
    }

    /// <summary>The newest lines first.</summary>
    internal static string[] itemGetTimeArray => LocalSave.GeStringArray(HAPPYXBITEMKEY) ?? [];

    void SetXBResultRecord()
    {
        if (rangelist.Count == 0) return;
        var now = OperationDate.ToDisplayMinute(TimeUtility.ServerNow);
        var lines = rangelist.Select(one => Language.Get("HappyXBGetItemTime", now, one.itemId, one.count));
        LocalSave.SetStringArray(HAPPYXBITEMKEY, [.. lines.Concat(itemGetTimeArray).Take(Lines)]);
    }

    /// <summary>What others have found is told at once; his own good luck when he sees it.</summary>
    public bool SatisfyNotifyCondition(string key, List<object?> paramArray)
    {
        if (!unveils || paramArray is not [var name, ..] || $"{name}" != HeroName) return true;
        XBNotifyParms.Add([.. paramArray]);
        return false;
    }

    internal void Unveil() => unveils = true;

    /// <summary>He has seen it all, or doesn't want to look on: what was held back is told now.</summary>
    internal void EndUnveiling()
    {
        unveils = false;
        foreach (var told in XBNotifyParms.ToArray()) SysNotifyMgr.Instance.ShowTip(Notice, told);
        XBNotifyParms.Clear();
    }

    /// <summary>He sees this one now: if it is worth a notice, here it is.</summary>
    public void GetNotifyResult(int itemId, int itemCount)
    {
        bool IsOfIt(List<object?> held) => held is [_, var item, _, var count, ..] && ($"{item}", $"{count}") == ($"{itemId}", $"{itemCount}");
        if (XBNotifyParms.Find(IsOfIt) is not { } told) return;
        XBNotifyParms.Remove(told);
        SysNotifyMgr.Instance.ShowTip(Notice, told);
    }
}
