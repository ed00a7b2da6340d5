using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Tabs of the treasure hunt window. The values of the first two are also the ids of the two hunts.</summary>
public enum HappXBTitle { Best = 1, Rune, Store, Warehouse }

/// <summary>
/// The two treasure hunts. The hero draws once or many times at a time, for money, for tools or for free. The server chooses the items and puts
/// them into the warehouse. "XB" in names means treasure hunt.
/// </summary>
public partial class HappyXBModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    /// <summary>Number of items that fit into the warehouse.</summary>
    internal const int WarehouseSize = 100;
    const int MaxLogLines = 30;
    const string NoticeKey = "HappyXB";

    /// <summary>State of a hunt, as the server sent it: the luck value, and the times of the last free draws.</summary>
    public record XBTypeInfo(int luckValue, int[] freeTimes);

    readonly Dictionary<int, XBFuncSet> xbFuncSetDict = [];
    readonly Dictionary<int, XBTypeInfo> xbTypeInfoDict = [];
    /// <summary>Hunts for which the player has turned the animation off.</summary>
    readonly HashSet<int> huntsWithoutAnimation = [];
    /// <summary>Notices about the hero's own finds, held back until the animation has shown them.</summary>
    readonly List<List<object?>> XBNotifyParms = [];
    /// <summary>True while the animation shows the results one by one.</summary>
    bool isRevealing;

    /// <summary>The tab that is open.</summary>
    public HappXBTitle title { get; set; } = HappXBTitle.Best;
    /// <summary>The hunt of the last draw.</summary>
    internal int hunt { get; private set; } = (int)HappXBTitle.Best;
    /// <summary>True between the request for a draw and its result.</summary>
    public bool isXBCoolTime { get; set; }
    public int addXBScore { get; private set; }
    /// <summary>Results of the last draw, in the order in which they are shown.</summary>
    public List<XBGetItem> rangelist { get; private set; } = [];

    public event Action<int>? StartXBEvent;
    public event Action? RefreshXBResultAct, RefreshXBTypeInfoAct;
    /// <summary>Asks a page to draw again. Arguments: its tab, and 0 for one draw or 1 for many.</summary>
    public event Action<HappXBTitle, int>? RefreshAgainXBAct;

    static PackModel Packs => PackModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static string HeroName => UIHelper.ServerStringTrim(Hero.PlayerName);
    static string HAPPYXBITEMKEY => $"{Hero.PlayerID}HappyXBItemTime";
    static string USETOOLXBKey => $"{Hero.PlayerID}UseToolXB";

    public override void Init()
    {
        foreach (var kind in Hunts) xbFuncSetDict[(int)kind] = XBFuncSet.Read((int)kind, FuncConfigConfig.Get);
        SysNotifyMgr.Instance.RegisterCondition(NoticeKey, SatisfyNotifyCondition);
        ListenForRedPoints();
    }

    static readonly HappXBTitle[] Hunts = [HappXBTitle.Best, HappXBTitle.Rune];

    public void OnBeforePlayerDataInitialize()
    {
        (isXBCoolTime, isServerPrepare) = (false, false);
        XBNotifyParms.Clear();
        xbTypeInfoDict.Clear();
        rangelist = [];
    }

    public void OnSwitchAccount() => huntsWithoutAnimation.Clear();

    public XBFuncSet GetXBFuncSet(int type) => xbFuncSetDict[type];
    public XBTypeInfo? GetXBInfoByType(int type) => xbTypeInfoDict.GetValueOrDefault(type);
    public XBGetItemConfig? GetXBItemConfigByType(int type) => XBGetItemConfig.GetRow(XBGetItemConfig.GetValues(), type, Hero.LV);
    public List<XBGetItem> GetXBGetItemByID(int type) => [.. GetXBItemConfigByType(type)?.GetBoard(Hero.Job, ItemConfig.Get) ?? []];

    public bool SkipsAnimation(int type) => huntsWithoutAnimation.Contains(type);
    public void SetSkipAnimation(int type, bool on) { if (on) huntsWithoutAnimation.Add(type); else huntsWithoutAnimation.Remove(type); }

    /// <summary>Seconds until the next free draw; 0 if there is one now, below 0 if the hunt has none.</summary>
    public double GetSecondsToFreeDraw(int type) => GetXBInfoByType(type) is not { freeTimes: [var last, ..] } ? -1
        : GetXBFuncSet(type).GetSecondsToFreeDraw(XBFuncSet.SingleDraw, last, TimeUtility.ExactSeconds);
    public bool IsHaveFreeXB(int type) => GetSecondsToFreeDraw(type) == 0;

    static int CountInBag(int item) => Packs.GetItemCountByID(PackType.Item, item, true);
    public bool CheckIsXBTool(int itemId, int type) => GetXBFuncSet(type).costToolIds.Contains(itemId);
    public int GetToolCount(int type) => GetXBFuncSet(type).costToolIds is [var tool, ..] ? CountInBag(tool) : 0;

    /// <summary>The player's setting to pay with tools instead of money.</summary>
    public bool IsUseToolXB() => LocalSave.GetBool(USETOOLXBKey, true);
    public void SetUseToolXB(bool isToolXB) => LocalSave.SetBool(USETOOLXBKey, isToolXB);

    /// <summary>Pays with tools if the player wants it and has enough of them, else with money.</summary>
    public int GetCostType(int type, int index, bool spendsTools)
    {
        var set = GetXBFuncSet(type);
        bool hasTools = set.costToolIds.Length > index && CountInBag(set.costToolIds[index]) >= set.costToolNums[index];
        return spendsTools && hasTools ? XBFuncSet.ByTools : XBFuncSet.ByMoney;
    }

    /// <summary>Draws once or many times. If the hero can't pay, the player is told so.</summary>
    public void SendXBQuest(int type, int index, bool spendsTools = true)
    {
        var set = GetXBFuncSet(type);
        int cost = GetCostType(type, index, spendsTools);
        if (isXBCoolTime || !CheckIsEmptyGrid(PackType.Treasure, 1)) return;
        if (cost == XBFuncSet.ByMoney && UIHelper.GetMoneyCnt(set.MoneyType) < (ulong)set.xbPrices[index])
            SysNotifyMgr.Instance.ShowTip("LackMoney", set.MoneyType);
        else SendXBQuest(type, index, cost);
    }

    /// <summary>Asks the page of a tab to draw again: 0 for one draw, 1 for many.</summary>
    [PublicApi] public void SetAgainXBEvent(HappXBTitle xBTitle, int xbType) => Signals.RaiseEach(RefreshAgainXBAct, xBTitle, xbType);

    public void SendFreeDraw(int type) { if (!isXBCoolTime && CheckIsEmptyGrid(PackType.Treasure, 1)) SendXBQuest(type, XBFuncSet.SingleDraw, XBFuncSet.Free); }

    void SendXBQuest(int type, int index, int costType)
    {
        (isXBCoolTime, hunt) = (true, type);
        GameNetSystem.Instance.SendInfo(new CA568_tagCMRequestTreasure
        {
            TreasureType = (byte)type, TreasureIndex = (byte)index, CostType = (byte)costType,
        });
        Signals.RaiseEach(StartXBEvent, index);
    }

    /// <summary>Returns true if the pack has enough room. Otherwise it shows the player a message.</summary>
    public bool CheckIsEmptyGrid(PackType type, int needGrid)
    {
        var (room, noticeKey) = type switch
        {
            PackType.Item => (Packs.GetEmptyGridCount(type), "BagFull"),
            PackType.RunePack => (VirtualPackModel.Instance.GetPackRemainCount(type), "RuneBagFull"),
            PackType.Treasure => (WarehouseSize - FoundItems.Count, "XBWarehouseFull"),
            _ => (int.MaxValue, ""),
        };
        if (room < needGrid) SysNotifyMgr.Instance.ShowTip(noticeKey);
        return room >= needGrid;
    }

    /// <summary>Items in the warehouse.</summary>
    public static IReadOnlyCollection<ItemModel> FoundItems =>
        Packs.GetSinglePack(PackType.Treasure)?.GetAllItems().Values ?? (IReadOnlyCollection<ItemModel>)[];

    /// <summary>Moves one item, or all of them, from the warehouse to the pack where they belong.</summary>
    public void SendPutOutXBItem(PackType target, int index, bool isAll) => GameNetSystem.Instance.SendInfo(new CA309_tagCMDropItemToOtherPack
    {
        SrcBackpack = (byte)PackType.Treasure, DesBackPack = (byte)target, SrcIndex = (byte)index, IsAll = (byte)(isAll ? 1 : 0),
    });

    public void GetServerXBInfo(HA351_tagMCTreasureInfo info)
    {
        foreach (var typeInfo in info.TreasuerInfoList ?? [])
            xbTypeInfoDict[typeInfo.TreasureType] = new(typeInfo.LuckValue, [.. (typeInfo.FreeCountTime ?? []).Select(static time => (int)time)]);
        Signals.RaiseEach(RefreshXBTypeInfoAct);
        BestAndRuneXBRedPoint();
    }

    /// <summary>
    /// The result lists a board position, an item id and a count for each find: [[3,4151,10]]. They are shown in random order, so that the best
    /// one can come at any time.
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

    /// <summary>Log of the player's finds, newest first.</summary>
    internal static string[] itemGetTimeArray => LocalSave.GeStringArray(HAPPYXBITEMKEY) ?? [];

    void SetXBResultRecord()
    {
        if (rangelist.Count == 0) return;
        var now = OperationDate.ToDisplayMinute(TimeUtility.ServerNow);
        var lines = rangelist.Select(one => Language.Get("HappyXBGetItemTime", now, one.itemId, one.count));
        LocalSave.SetStringArray(HAPPYXBITEMKEY, [.. lines.Concat(itemGetTimeArray).Take(MaxLogLines)]);
    }

    /// <summary>
    /// Notices about other players' finds are shown at once. Those about the hero's own finds wait until the animation has shown them.
    /// </summary>
    public bool SatisfyNotifyCondition(string key, List<object?> paramArray)
    {
        if (!isRevealing || paramArray is not [var name, ..] || $"{name}" != HeroName) return true;
        XBNotifyParms.Add([.. paramArray]);
        return false;
    }

    internal void BeginReveal() => isRevealing = true;

    /// <summary>Called when the animation has ended or was skipped: shows all notices that were held back.</summary>
    internal void EndReveal()
    {
        isRevealing = false;
        foreach (var parameters in XBNotifyParms.ToArray()) SysNotifyMgr.Instance.ShowTip(NoticeKey, parameters);
        XBNotifyParms.Clear();
    }

    /// <summary>Called when the animation shows a find: shows the notice about it, if there is one.</summary>
    public void GetNotifyResult(int itemId, int itemCount)
    {
        bool IsAboutFind(List<object?> held) => held is [_, var item, _, var count, ..] && ($"{item}", $"{count}") == ($"{itemId}", $"{itemCount}");
        if (XBNotifyParms.Find(IsAboutFind) is not { } parameters) return;
        XBNotifyParms.Remove(parameters);
        SysNotifyMgr.Instance.ShowTip(NoticeKey, parameters);
    }
}
