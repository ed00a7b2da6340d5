namespace Vexal.UI;

/// <summary>
/// Shows the items that a dungeon entry or a sweep costs. If the hero hasn't enough, he can pay the missing ones in diamonds, or craft them.
/// </summary>
public class DungeonSuppliesLackWin : Window
{
    public enum LackType { PersonalBoss, ElderGodArea, Kylin, IceCrystal, FairyLand, SingleIceCrystal }

    /// <summary>Must be set before the window opens.</summary>
    public static LackType lackType;

    ItemBehaviour m_Item;
    Label m_Title, m_TicketOwn, m_TicketNeed, m_LackContentTip, m_LackMoneyTip, m_ConfirmLabel;
    PressButton m_Confirm, m_TicketCompose;

    int missingCount;

    static DungeonModel Model => DungeonModel.Instance;
    static PackModel Packs => PackModel.Instance;
    /// <summary>True if the items are needed for a sweep, false for an entry.</summary>
    static bool IsSweep => lackType is LackType.Kylin or LackType.IceCrystal;

    static Dungeon TargetDungeon => lackType switch
    {
        LackType.PersonalBoss => new(MapIds.PersonalBoss, 0),
        LackType.ElderGodArea => new(MapIds.ElderGods, 0),
        LackType.Kylin => Model.selectedKylinDungeon,
        LackType.FairyLand => new(MapIds.FairyLand, 0),
        _ => new(MapIds.IceVein, 0),
    };

    static DungeonConfig? Row => DungeonConfig.Get(Model.GetDungeonId(TargetDungeon));
    static string? SweepItemName => ItemConfig.Get(Row?.SweepItemID ?? 0)?.ItemName;
    int Cost => missingCount * (IsSweep ? GeneralDefine.autoBuyItemPrices.FirstOrDefault() : GetTicketPrice(TargetDungeon));

    /// <summary>Diamonds for a missing ticket.</summary>
    internal static int GetTicketPrice(Dungeon dungeon) => DungeonConfig.Get(Model.GetDungeonId(dungeon))?.TicketPrice ?? 0;

    protected override void AddListeners()
    {
        m_Confirm.AddListener(Confirm);
        m_TicketCompose.AddListener(Compose);
    }

    // The window stays open after a sweep, which changes the number of items.
    protected override void OnPreOpen()
    {
        Packs.refreshItemCountEvent += OnItemsChanged;
        Display();
    }

    protected override void OnPreClose() => Packs.refreshItemCountEvent -= OnItemsChanged;
    void OnItemsChanged(PackType pack, int slot, int item) => Display();

    void Display()
    {
        var item = Model.GetLackItem(lackType);
        int owned = Packs.GetItemCountByID(PackType.Item, item.id, true);
        missingCount = Math.Max(0, item.count - owned);
        m_Title.Text = Language.Get(missingCount > 0 ? "Dungeon_LackTitle" : "Dungeon_TicketTitle");
        m_Item.SetActive(item.id != 0);
        m_Item.showCount = false;
        if (item.id != 0) m_Item.SetItem(item);
        m_TicketOwn.Text = UIHelper.AppendColor(missingCount > 0 ? TextColType.Red : TextColType.White, owned.ToString());
        m_TicketNeed.Text = " / " + item.count;
        m_TicketCompose.SetActive(lackType == LackType.PersonalBoss || missingCount > 0 && CanCraft(item.id));
        m_LackContentTip.Text = GetExplanation();
        m_LackMoneyTip.SetActive(missingCount > 0);
        m_LackMoneyTip.Text = Language.Get("W_TicketJade", Cost, ItemConfig.Get(item.id)?.ItemName);
        m_ConfirmLabel.Text = missingCount > 0 ? Language.Get(IsSweep ? "Dungeon_SweepPaid" : "Dungeon_EnterPaid", Cost)
            : Language.Get(IsSweep ? "Dungeon_Sweep" : "W_CertainInto");
    }

    internal static bool CanCraft(int item)
    {
        var model = ComposeWinModel.Instance;
        return model.TryGetItemCompoundByMakeId(item, out var recipe) && model.IsComposeTicketByType(recipe.secondType);
    }

    static string GetExplanation() => lackType switch
    {
        LackType.PersonalBoss => UIHelper.ReplaceNewLine(Language.Get("W_PersonalBossTickets")),
        LackType.ElderGodArea => Language.Get("W_ElderGodTickets"),
        LackType.FairyLand => Language.Get("W_XJMJGodTickets"),
        LackType.SingleIceCrystal => Language.Get("W_BJKMGodTickets"),
        _ => Language.Get("MultipleSweep_Text1", UIHelper.GetNameInSentence(Row?.FBName), Row?.SweepCostCnt, SweepItemName),
    };

    /// <summary>Text of the question whether the player wants to pay with unbound diamonds.</summary>
    [PublicApi] public string GetBindJadeLackTip(LackType kind, int moneyNeed, int moneyOwn) =>
        kind is LackType.Kylin or LackType.IceCrystal ? Language.Get("MultipleSweep_Text3", missingCount, moneyNeed, SweepItemName)
            : Language.Get("JadeChargeAgainst", moneyNeed);

    void Confirm()
    {
        if (!Diamonds.CanPay(Cost)) return;
        if (IsSweep) Model.RequestSweep(TargetDungeon);
        else if (lackType == LackType.PersonalBoss) PersonalBossModel.Instance.RequestGotoDungeon();
        else Model.SingleChallenge(TargetDungeon);
    }

    static void Compose()
    {
        JumpUIType? target = lackType switch
        {
            LackType.PersonalBoss => JumpUIType.VipRechargeFunc5,
            LackType.ElderGodArea => JumpUIType.ComposeTicketGod,
            LackType.FairyLand => JumpUIType.ComposeTicketFairy,
            LackType.SingleIceCrystal => JumpUIType.ComposeTicketIce,
            _ => null,
        };
        if (target is { } jumpType) WindowJumpMgr.Instance.WindowJumpTo(jumpType);
    }
}
