namespace Vexal.UI;

/// <summary>A card over the old battlefield. It goes when the functions or another card need its room.</summary>
public abstract class AncientCard : Window
{
    PressButton m_Close;

    protected override void AddListeners() => m_Close.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        MainPositionTween.switchFunctionStateEvent += OnSwitch;
        WindowCenter.Instance.windowBeforeOpenEvent += OnOther;
    }

    protected override void OnPreClose()
    {
        MainPositionTween.switchFunctionStateEvent -= OnSwitch;
        WindowCenter.Instance.windowBeforeOpenEvent -= OnOther;
    }

    void OnOther(Window opens) { if (opens is AncientCard && opens != this) CloseImmediately(); }
    void OnSwitch(bool immediately) { if (!MainPositionTween.isDefaultState) CloseImmediately(); }
}

/// <summary>What the king of the old battlefield gets.</summary>
public class DungeonAncientKingWin : AncientCard
{
    const float WithoutKing = -83, BelowKing = -127;

    Box m_ContainerBottom;
    List<ItemCell> m_Items = [];

    static DungeonModel Model => ModelCenter.Instance.GetModel<DungeonModel>();

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.updateMissionEvent += Place;
        Place();
        var prizes = GeneralDefine.ancientKingAwards;
        for (int i = 0; i < m_Items.Count; i++)
        {
            m_Items[i].SetActive(i < prizes.Count);
            if (i >= prizes.Count) continue;
            var (id, count, _) = prizes[i];
            m_Items[i].Init(new ItemCellModel(id, true, (ulong)count));
            m_Items[i].button.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.updateMissionEvent -= Place;
    }

    void Place()
    {
        bool free = string.IsNullOrEmpty(Model.mission.topName);
        m_ContainerBottom.Anchored = m_ContainerBottom.Anchored with { Y = free ? WithoutKing : BelowKing };
    }
}

/// <summary>What counts on the old battlefield.</summary>
public class DungeonAncientTargetWin : Window
{
    Label m_DungeonName;
    DungeonTargetBehaviour m_Target;

    protected override void OnPreOpen()
    {
        m_DungeonName.Text = $"{Language.Get("AncientBattle")}（{Language.Get("FBLine", PlayerDatas.Instance.baseData.FBID + 1)}）";
        m_Target.Init(MapIds.OldBattlefield, 0);
    }
}

/// <summary>The achievements of the old battlefield.</summary>
public class DungeonAncientAchieveWin : AncientCard
{
    AchieveTargetBehaviour m_Achieve;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        m_Achieve.Init(MapIds.OldBattlefield);
    }
}
