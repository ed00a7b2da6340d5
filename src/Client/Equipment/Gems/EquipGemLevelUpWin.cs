namespace Vexal.UI;

/// <summary>Upgrades the gem in one socket with gems from the bag or with diamonds.</summary>
public class EquipGemLevelUpWin : Window
{
    const int WithDiamonds = 0, WithGems = 1;

    /// <summary>The socket to show; set before the window opens.</summary>
    public static int equipLevel, equipPlace, equipHole;

    UIRect m_ContainerNext, m_ContainerCostMoney, m_ContainerLevelType;
    ItemBehaviour m_Gem, m_LevelUpGem;
    Label?[] m_Propertys = [], m_LevelUpPropertys = [];
    Picture?[] m_NewSigns = [];
    PressButton? m_SelectLevelUpType, m_UseMoney, m_UseGem, m_LevelUp;
    Label m_LevelUpType, m_CostMoney, m_CostGem;
    RedpointBehaviour m_ComposeRedpoint0, m_ComposeRedpoint1;
    UIEffect m_Effect;
    int levelUpType, levelUpCost;

    static EquipGemModel Model => EquipGemModel.Instance;
    static bool TryGetGem(out ItemConfig gem) =>
        (gem = (Model.TryGetEquipGem(equipLevel, equipPlace, equipHole, out int id) ? ItemConfig.Get(id) : null)!) is not null;

    protected override void AddListeners()
    {
        m_LevelUp.AddListener(LevelUp);
        m_SelectLevelUpType.AddListener(() => m_ContainerLevelType.SetActive(true));
        m_UseMoney.AddListener(() => SelectPayment(WithDiamonds));
        m_UseGem.AddListener(() => SelectPayment(WithGems));
    }

    protected override void OnPreOpen()
    {
        Model.equipGemRefresh += OnGemsChanged;
        PackModel.Instance.refreshItemCountEvent += OnItemCountChanged;
        m_ContainerLevelType.SetActive(false);
        if (!TryGetGem(out var gem) || !Model.TryGetGemType(gem.EffectValueA1, out var gemType)) return;
        var point = Model.TryGetRedpoint(equipLevel, equipPlace, out var points) ? points!.GetComposeRedpoint(equipHole) : null;
        levelUpType = gemType.shopItemId == 0 || point?.state == RedPointState.Simple ? WithGems : WithDiamonds;
        m_SelectLevelUpType.SetActive(gemType.shopItemId != 0);
        foreach (var mark in (RedpointBehaviour?[])[m_ComposeRedpoint0, m_ComposeRedpoint1]) if (mark.IfAlive() is { } live)
            live.redpointId = point?.id ?? 0;
        DisplayLevelUp();
        DisplayLevelUpType();
    }

    protected override void OnPreClose()
    {
        Model.equipGemRefresh -= OnGemsChanged;
        PackModel.Instance.refreshItemCountEvent -= OnItemCountChanged;
    }

    void OnItemCountChanged(PackType pack, int grid, int item) { if (pack == PackType.Item) DisplayGemCount(); }

    void OnGemsChanged(int level, int place)
    {
        if ((level, place) != (equipLevel, equipPlace) || !TryGetGem(out var gem)) return;
        if (Model.IsEquipGemMaxLevel(gem.ID)) { CloseClick(); return; }
        m_Effect.IfAlive()?.Play();
        DisplayLevelUp();
    }

    void DisplayLevelUp()
    {
        if (!TryGetGem(out var gem)) return;
        m_Gem.IfAlive()?.SetItem(gem.ID, 1);
        EquipGemWin.DisplayProperty(gem.ID, m_Propertys);
        var next = Model.GetNextLevelConfig(gem.ID);
        m_ContainerNext.SetActive(next is not null);
        if (m_LevelUp.IfAlive() is { } button) button.Interactable = next is not null;
        if (next is null) { m_CostMoney.Write("0"); return; }
        m_LevelUpGem.IfAlive()?.SetItem(next.ID, 1);
        EquipGemWin.DisplayProperty(next.ID, m_LevelUpPropertys);
        var (now, then) = (EquipGemWin.GetAttributes(gem), EquipGemWin.GetAttributes(next));
        for (int i = 0; i < m_NewSigns.Length; i++) m_NewSigns[i].SetActive(now[i].x == 0 && then[i].x != 0);
        DisplayGemCount();
    }

    /// <summary>Gems in the bag are used first. The price covers the missing ones.</summary>
    void DisplayGemCount()
    {
        if (!TryGetGem(out var gem) || Model.GetNextLevelConfig(gem.ID) is not { } next) return;
        var needs = Model.GetComposeNeedGemList(next.ID, gem.ID);
        levelUpCost = Model.GetMissingPrice(needs);
        bool canPay = PlayerDatas.Instance.baseData.diamond >= levelUpCost;
        m_CostMoney.Write($"{levelUpCost}", UIHelper.GetUIColor(canPay ? TextColType.Green : TextColType.Red, true));
        m_CostGem.Write(Describe(needs));
    }

    /// <summary>The material of an upgrade: how many the hero has and needs. What is missing is red.</summary>
    internal static string Describe(Dictionary<int, int[]> needs) => string.Join(", ",
        needs.Select(static one => UIHelper.AppendColor(one.Value[0] < one.Value[1] ? TextColType.Red : TextColType.Green,
        Language.Get("GemLevelUpCostGem", ItemConfig.Get(one.Key)?.ItemName, one.Value[0], one.Value[1]), true)));

    void SelectPayment(int paymentType)
    {
        levelUpType = paymentType;
        DisplayLevelUpType();
        m_ContainerLevelType.SetActive(false);
    }

    void DisplayLevelUpType()
    {
        bool usesGems = levelUpType == WithGems;
        m_LevelUpType.Write(Language.Get(usesGems ? "GemLevelUpWin_ TongJiBaoShi" : "GemLevelUpWin_XianYu"));
        m_UseGem.IfAlive()?.Get<Picture>().SetSprite(usesGems ? "Title_TabRight" : "Title_TabDark");
        m_UseMoney.IfAlive()?.Get<Picture>().SetSprite(usesGems ? "Title_TabDark" : "Title_TabRight");
        m_ContainerCostMoney.SetActive(!usesGems);
    }

    void LevelUp()
    {
        if (!TryGetGem(out var gem) || Model.GetNextLevelConfig(gem.ID) is not { } next) return;
        bool isMaterialMissing = Model.GetComposeNeedGemList(next.ID, gem.ID).Any(static one => one.Value[0] < one.Value[1]);
        if (isMaterialMissing && (levelUpType == WithGems || levelUpCost == 0)) { SysNotifyMgr.Instance.ShowTip("GemComposeFail"); return; }
        if (levelUpType == WithGems || Diamonds.CanPay(levelUpCost)) Model.SendGemLevelUp(equipLevel, equipPlace, equipHole, levelUpType);
    }
}
