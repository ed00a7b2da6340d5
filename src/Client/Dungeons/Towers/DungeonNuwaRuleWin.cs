namespace Vexal.UI;

/// <summary>Conditions and rewards of each floor.</summary>
public class DungeonNuwaRuleWin : Window
{
    TickBox m_ViewRule, m_ViewReward;
    TreeObject m_ContainerRule, m_ContainerReward;
    ScrollerController m_FloorController, m_RewardController;

    protected override void AddListeners()
    {
        m_FloorController.OnRefreshCell += static (_, cell) => ((NuwaRuleFloorCell)cell).Display(cell.index);
        m_RewardController.OnRefreshCell += static (_, cell) => ((NuwaRuleRewardCell)cell).Display(cell.index);
        m_ViewRule.SetListener(on => { if (on) Display(); });
        m_ViewReward.SetListener(on => { if (on) Display(); });
    }

    protected override void OnPreOpen()
    {
        m_ViewRule.IsOn = true;
        Display();
    }

    void Display()
    {
        (m_ContainerRule.Active, m_ContainerReward.Active) = (m_ViewRule.IsOn, m_ViewReward.IsOn);
        Fill(m_ViewRule.IsOn ? m_FloorController : m_RewardController);
    }

    static void Fill(ScrollerController list)
    {
        if (list.GetNumberOfCells() > 0)
        {
            list.m_Scorller.RefreshVisible();
            list.JumpIndex(0);
            return;
        }
        for (int floor = 1; floor <= DungeonNuwaModel.Instance.floorCount; floor++)
            list.AddCell(ScrollerDataType.Header, floor);
        list.Restart();
    }
}

/// <summary>Required power for a floor, and whether the hero has passed it.</summary>
public class NuwaRuleFloorCell : CellView
{
    Label m_FloorName, m_FightPower, m_Pass;

    internal static string GetFloorName(int floor) => Language.Get("NuwaFloorName", Language.Get($"Num_CHS_{floor}"));

    public void Display(int floor)
    {
        var model = DungeonNuwaModel.Instance;
        int power = model.floorFightPowerDict.GetValueOrDefault(floor);
        m_FloorName.Text = GetFloorName(floor);
        m_FightPower.Text = power == 0 ? Language.Get("WHYJFloor5") : Language.Get("WHYJFloor_Power", power);
        m_FightPower.Colour = UIHelper.GetUIColor(PlayerDatas.Instance.baseData.FightPoint < power ? TextColType.Red : TextColType.Green, true);
        var (textKey, colour) = floor.CompareTo(model.GetChallengeFloor()) switch
        {
            < 0 => ("WHYJFloor1", TextColType.Green),
            0 => ("WHYJFloor4", TextColType.Orange),
            _ => ("WHYJFloor3", TextColType.Red),
        };
        (m_Pass.Text, m_Pass.Colour) = (Language.Get(textKey), UIHelper.GetUIColor(colour, true));
    }
}

/// <summary>Rewards of a floor. Items that the floor below doesn't give are marked.</summary>
public class NuwaRuleRewardCell : CellView
{
    Label m_FloorName;
    ScrollArea m_Scroller;
    TreeObject m_Parent;
    RareItem m_CloneInstance;
    readonly List<RareItem> m_Items = [];

    public void Display(int floor)
    {
        var model = DungeonNuwaModel.Instance;
        m_FloorName.Text = NuwaRuleFloorCell.GetFloorName(floor);
        var gifts = model.TryGetFloorReward(floor, out var floorRewards) ? floorRewards : [];
        CreateItemBehaviour(gifts.Count);
        m_Scroller.HorizontalPosition = 0;
        for (int i = 0; i < m_Items.Count; i++)
        {
            var cell = m_Items[i];
            cell.SetActive(i < gifts.Count);
            if (i >= gifts.Count) continue;
            int id = gifts[i].id;
            cell.SetItemRare(new(id, true, (ulong)gifts[i].count), model.IsNewComparePreFloor(floor, id));
            cell.button?.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    void CreateItemBehaviour(int count)
    {
        while (m_Items.Count < count) m_Items.Add(m_CloneInstance.Owner.Copy(m_Parent.At).Get<RareItem>()!);
    }
}
