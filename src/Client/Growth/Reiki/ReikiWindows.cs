namespace Vexal.UI;

/// <summary>A root has become strong enough for a form of a skill: the way there.</summary>
public class ReikiGotoSkillLevelUpWin : Window
{
    PressButton? m_Goto, m_Close;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Goto.AddListener(static () =>
        {
            ModelCenter.Instance.GetModel<TreasureSkillModel>().selectActivePriority = true;
            WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)ReikiResetRemindWin.Forms);
        });
    }
}

/// <summary>Points taken back have put a form of a skill to sleep.</summary>
public class ReikiResetRemindWin : Window
{
    internal const int Forms = 311;

    PressButton? m_Goto, m_Close;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Goto.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)Forms));
    }

    protected override void OnPreOpen() => ModelCenter.Instance.GetModel<ReikiRootModel>().resetReikiRemind = false;
}

/// <summary>Some roots have another quality now.</summary>
public class ReikiRootQualityPromoteWin : MomentWin
{
    ReikiQualityBehaviour?[] m_Roots = [];

    protected override void OnPreOpen()
    {
        var risen = ModelCenter.Instance.GetModel<ReikiRootModel>().changes
            .Select(static one => (one.Key, Before: Quality(one.Key, one.Value.Before), After: Quality(one.Key, one.Value.After)))
            .Where(static one => one.After > one.Before).ToArray();
        for (int i = 0; i < m_Roots.Length; i++)
        {
            m_Roots[i].SetActive(i < risen.Length);
            if (i < risen.Length) m_Roots[i].Live()?.Display(risen[i].Key, risen[i].Before, risen[i].After);
        }
    }

    static int Quality(int root, int points) => ReikiRootConfig.Get(root)?.QualityOf(points) ?? 0;
}

/// <summary>A root before and after, with its light.</summary>
public class ReikiQualityBehaviour : Component
{
    Picture? m_Ground, m_Icon;
    Label? m_Name, m_Before, m_After;
    UIEffect? m_Effect;

    public void Display(int root, int before, int after)
    {
        m_Ground.SetSprite($"XT_LGDT_{root}");
        m_Icon.SetSprite($"XT_LG_{root}");
        m_Name.Write(TipText.NameOf(root));
        m_Before.Write($"{before}");
        m_After.Write($"{after}");
        if (m_Effect.Live() is not { } light || ReikiRootEffectConfig.Get(root, after) is not { } row) return;
        light.effect = row.effect;
        light.Play();
    }
}

/// <summary>Something that the hero ate has brought him points.</summary>
public class ReikiRootPointPromoteWin : MomentWin
{
    Label? m_Before, m_After;

    internal static (int Before, int After) points;

    protected override void OnPreOpen()
    {
        m_Before.Write($"{points.Before}");
        m_After.Write($"{points.After}");
    }
}

/// <summary>Takes all points back from the roots: free for the young, later for a thing.</summary>
public class ReikiRootResetWin : Window
{
    PressButton? m_Reset, m_Cancel, m_Close;
    Label? m_Info;
    ItemCell? m_Cost;
    Box? m_ContainerCost;
    Label? m_Count;

    static ReikiRootModel Model => ModelCenter.Instance.GetModel<ReikiRootModel>();
    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();
    static bool IsFree => PlayerDatas.Instance.baseData.LV < Model.resetReikiLimitLevel;
    /// <summary>One that he has, else the first: it keeps for ever.</summary>
    static int Item => Array.Find(Model.resetCostItemIds, static id => Packs.GetItemCountByID(PackType.Item, id, true) > 0) is > 0 and var owned
        ? owned : Model.resetCostItemIds.FirstOrDefault();

    protected override void AddListeners()
    {
        m_Reset.AddListener(OnReset);
        m_Cancel.AddListener(CloseClick);
        m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen()
    {
        int item = Item;
        m_Info.Write(IsFree ? Language.Get("Root_ResetFree", Model.resetReikiLimitLevel) : Language.Get("Root_ResetCosts"));
        m_ContainerCost.SetActive(!IsFree && item != 0);
        if (IsFree || item == 0) return;
        int count = Packs.GetItemCountByID(PackType.Item, item, true);
        m_Cost.Live()?.Init(new ItemCellModel(item, isPreview: true, count: 1));
        m_Cost.Live()?.button.SetListener(() => ItemTipUtility.Show(item));
        m_Count.Write($"{count} / 1", UIHelper.GetUIColor(count > 0 ? TextColType.Green : TextColType.Red, true));
    }

    void OnReset()
    {
        if (!IsFree && !HasItem())
        {
            ItemTipUtility.Show(Model.resetCostItemIds.FirstOrDefault());
            return;
        }
        GameNetSystem.Instance.SendInfo(new CB207_tagCMResetAttrPoint());
        Model.resetReikiRootRecord = true;
        ModelCenter.Instance.GetModel<SkillModel>().skillMatchRedpointable = true;
        CloseImmediately();
    }

    /// <summary>Things that have run out don't help.</summary>
    static bool HasItem() => Model.resetCostItemIds.Any(static id => Packs.GetItemsById(PackType.Item, id)
        ?.Exists(static piece => !ItemLogicUtility.Instance.IsOverdue(piece.guid)) == true);
}
