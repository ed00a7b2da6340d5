namespace Vexal.UI;

/// <summary>Shows the gem sockets of the selected piece and lets the player upgrade or remove the selected gem.</summary>
public class EquipGemWin : Window
{
    const int LevelFactor = 1000;
    const string SkipConfirmKey = "EquipGem_UseGold";
    /// <summary>Order of the slots in the list. Slots that accept the same gem type are next to each other.</summary>
    static readonly int[] order = [1, 2, 5, 8, 3, 4, 6, 7, 9, 10, 11, 12];

    ScrollerController m_Controller, m_GemCostController;
    EquipSetTabs m_LevelContainer;
    UIRect m_ContainerPro, m_ContainerProEmpty, m_MoneyContainer;
    ItemCell m_EquipItem;
    Label m_EquipStar, m_Money;
    EquipGemHoleBehaviour?[] m_GemHoles = [];
    EquipGemPro?[] m_EquipGemPro = [];
    PressButton? GemLVUP, GemOff;
    readonly List<int> m_Sorts = [];
    Dictionary<int, int[]> costDict = [];
    int needMoney;

    static EquipGemModel Model => EquipGemModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    static Int2 Position => new(Model.selectLevel, Model.selectEquipPlace);

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) => (cell as EquipGemSelectBehaviour)?.Display(cell.index / LevelFactor, cell.index % LevelFactor);
        if (m_GemCostController.IfAlive() is { } costs)
        {
            costs.OnRefreshCell += (_, cell) => (cell as EquipGemCostCell)?.Display(cell.index, costDict.GetValueOrDefault(cell.index) ?? [0, 0]);
            // The list is as wide as all its cells, which centres them.
            costs.OnRefreshCompleteEvent += () => costs.Owner.Get<UIRect>()!.Width = costs.GetPreScrollSize(costDict.Count - 1);
        }
        GemLVUP.AddListener(OnGemLVUP);
        GemOff.AddListener(OnGemOff);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (Action<PackType, int, int>)((pack, _, _) => { if (pack == PackType.Item) DisplayPropertyEx(); }));
        // One socket needs a VIP level.
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.VIPLv) DisplayGems(); });
    }

    protected override void OnPreOpen()
    {
        SetDefaultSelect();
        DisplayEquips();
        Model.selectEquipRefresh += OnSlotChanged;
        Model.selectLevelRefresh += OnLevelChanged;
        Model.selectHoleRefresh += DisplayGems;
        Model.equipGemRefresh += OnGemsChanged;
        Model.equipGemLevelUp += OnGemUpgraded;
        Model.SelectHoleIndex = 0;
        m_Controller.IfAlive()?.JumpIndex(Math.Max(0, m_Sorts.IndexOf(Model.selectEquipPlace)));
    }

    protected override void OnPreClose()
    {
        Model.selectEquipRefresh -= OnSlotChanged;
        Model.selectLevelRefresh -= OnLevelChanged;
        Model.selectHoleRefresh -= DisplayGems;
        Model.equipGemRefresh -= OnGemsChanged;
        Model.equipGemLevelUp -= OnGemUpgraded;
        StopEffects();
    }

    /// <summary>Selects the slot that a link has requested; otherwise one with a red dot, otherwise the one with the most empty sockets.</summary>
    static void SetDefaultSelect()
    {
        var position = Model.jumpEquipPosition;
        Model.jumpEquipPosition = default;
        var all = (from level in Sets.GetSortedSets() from place in GetSortedSlots() select new Int2(level, place)).ToList();
        if (position == default) position =
            all.Find(static one => Model.TryGetRedpoint(one.x, one.y, out var points) && points!.repoint.state == RedPointState.Simple);
        if (position == default) position = all.OrderByDescending(static one => Model.GetEmptyGemHoleCount(one.x, one.y))
            .ThenBy(static one => Sets.GetEquip(one) == "").FirstOrDefault();
        (Model.selectLevel, Model.selectEquipPlace) = (position.x, position.y);
    }

    static IEnumerable<int> GetSortedSlots() => Model.GetMosaicEquipPlaces().OrderBy(static place => Array.IndexOf(order, place));

    void DisplayEquips()
    {
        int level = Model.selectLevel;
        m_LevelContainer.IfAlive()?.Display(Sets.GetUnLockedEquipSets, level, static one => Model.TryGetRedpoint(one, out var point)
            ? point!.id : 0);
        m_Sorts.Clear();
        if (Sets.GetEquipSet(level) is { } set) m_Sorts.AddRange(GetSortedSlots().Where(set.IsSlotUnLocked));
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int place in m_Sorts) list.AddCell(ScrollerDataType.Header, place + level * LevelFactor);
        list.Restart();
    }

    void DisplayGems()
    {
        var worn = PackModel.Instance.GetItemByGuid(Sets.GetEquip(Position));
        m_EquipItem.SetActive(worn is not null);
        int star = EquipModel.starModel.GetEquipStarLevel(Position);
        m_EquipStar.Write(star == 0 ? "" : Language.Get("EquipStarLevel", star));
        if (worn is not null)
        {
            m_EquipItem.IfAlive()?.Init(worn);
            m_EquipItem.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(worn.guid, true));
        }
        for (int hole = 0; hole < m_GemHoles.Length; hole++) m_GemHoles[hole].IfAlive()?.DisplayEquipGem(Position.x, Position.y, hole);
        DisplayPropertyEx();
    }

    void DisplayPropertyEx()
    {
        bool hasGem = Model.TryGetEquipGem(Position.x, Position.y, Model.SelectHoleIndex, out int gem);
        var next = hasGem ? Model.GetNextLevelConfig(gem) : null;
        m_ContainerPro.SetActive(hasGem);
        m_ContainerProEmpty.SetActive(!hasGem);
        GemLVUP.SetActive(next is not null);
        GemOff.SetActive(hasGem);
        OnShowGemCostList(next?.ID ?? 0, gem);
        if (!hasGem) return;
        var row = ItemConfig.Get(gem)!;
        m_EquipGemPro.ElementAtOrDefault(0).IfAlive()?.DisplayGemName(row);
        var (now, then) = (GetAttributes(row), next is null ? null : GetAttributes(next));
        int line = 1;
        for (int i = 0; i < now.Length; i++)
        {
            int property = Math.Max(now[i].x, then?[i].x ?? 0);
            if (property == 0 || line >= m_EquipGemPro.Length) continue;
            m_EquipGemPro[line].SetActive(true);
            m_EquipGemPro[line++].IfAlive()?.DisplayPro(property, now[i].y, then?[i].y ?? 0);
        }
        for (; line < m_EquipGemPro.Length; line++) m_EquipGemPro[line].SetActive(false);
    }

    /// <summary>Writes one attribute per label and hides the labels that aren't needed.</summary>
    public static void DisplayProperty(int equipGem, Label?[] properties)
    {
        var attributes = ItemConfig.Get(equipGem) is { } gem ? GetAttributes(gem) : [];
        for (int i = 0; i < properties.Length; i++)
        {
            bool isUsed = i < attributes.Length && attributes[i].x != 0;
            properties[i].SetActive(isUsed);
            if (isUsed) properties[i].Write(PlayerPropertyConfig.GetFullDescription(attributes[i]));
        }
    }

    internal static string Describe(ItemConfig gem) =>
        string.Join(", ", GetAttributes(gem).Where(static one => one.x != 0).Select(PlayerPropertyConfig.GetFullDescription));
    internal static Int2[] GetAttributes(ItemConfig gem) =>
        [new(gem.Effect2, gem.EffectValueA2), new(gem.Effect3, gem.EffectValueA3), new(gem.Effect4, gem.EffectValueA4)];

    /// <summary>Lists the material for the next level, missing items first, with the price to buy them.</summary>
    void OnShowGemCostList(int makeID, int itemID)
    {
        costDict = Model.GetComposeNeedGemList(makeID, itemID);
        needMoney = Model.GetMissingPrice(costDict);
        m_MoneyContainer.SetActive(needMoney > 0);
        bool canPay = (int)PlayerDatas.Instance.baseData.diamond >= needMoney;
        m_Money.Write($"{needMoney}", UIHelper.GetUIColor(canPay ? TextColType.Green : TextColType.Red, true));
        if (m_GemCostController.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int item in costDict.Keys.OrderBy(item => costDict[item][0] >= costDict[item][1])) list.AddCell(ScrollerDataType.Header, item);
        list.Restart();
    }

    void OnGemLVUP()
    {
        if (!Diamonds.CanPay(needMoney)) return;
        // Some missing items can't be bought.
        if (costDict.Any(static one => one.Value[0] < one.Value[1] && Model.GetPrice(one.Key) == 0)) { SysNotifyMgr.Instance.ShowTip("GemComposeFail"); return; }
        if (needMoney == 0 || DayRemind.Instance.GetDayRemind(SkipConfirmKey)) { Send(); return; }
        string question = Language.Get("Gem_RaiseCost", EquipGemLevelUpWin.Describe(costDict)) + "\n" + Language.Get("EquipGemUseGold", needMoney);
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), question,
            Language.Get("PayWithoutAskingToday", Language.Get("PayFor_Gems")), static (isYes, isOn) =>
        {
            if (!isYes) return;
            // The question can only be turned off together with a confirmation.
            if (isOn) DayRemind.Instance.SetDayRemind(SkipConfirmKey, 1);
            Send();
        });

        static void Send() => Model.SendGemLevelUp(Position.x, Position.y, Model.SelectHoleIndex, 0);
    }

    static void OnGemOff() { if (Sets.GetEquip(Position) != "") Model.SendGemOff(Position.x, Position.y, Model.SelectHoleIndex); }

    /// <summary>The effect of a new gem belongs to the slot for which it was played.</summary>
    void StopEffects() { foreach (var hole in m_GemHoles) hole.IfAlive()?.DisplayLevelUp(false); }

    void OnSlotChanged()
    {
        StopEffects();
        Model.SelectHoleIndex = 0;
        m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    }

    void OnLevelChanged()
    {
        StopEffects();
        DisplayEquips();
        Model.selectEquipPlace = m_Sorts.Find(static place => Sets.GetEquip(new(Model.selectLevel, place)) != "") is > 0 and var worn ? worn
            : m_Sorts.FirstOrDefault();
        Model.SelectHoleIndex = 0;
        m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    }

    void OnGemsChanged(int level, int place)
    {
        if (new Int2(level, place) != Position) return;
        DisplayGems();
        m_Controller.IfAlive()?.RefreshSingleCellView(place + level * LevelFactor);
    }

    void OnGemUpgraded(int level, int place, int hole)
    {
        if (new Int2(level, place) == Position) m_GemHoles.ElementAtOrDefault(hole).IfAlive()?.DisplayLevelUp(true);
    }
}
