namespace Vexal.UI;

/// <summary>Enhancement page: lists the equipment of assisting beasts, and the items that can be consumed.</summary>
public class GodBeastReinforcementWin : Window
{
    ScrollerController m_Pieces;
    TreeObject m_Nothing;
    GodBeastAttributes m_Attributes;
    GodBeastSlidingList m_GodBeastSlidingList;
    UIEffect m_Effect;
    PressButton m_Unworn;

    static GodBeastModel Model => GodBeastModel.Instance;

    protected override void AddListeners()
    {
        m_Attributes.onDoubleChange += m_GodBeastSlidingList.SelectAgain;
        m_Unworn.AddListener(static () => WindowCenter.Instance.Open<DogzStrengthenWin>());
        m_Pieces.OnRefreshCell += (_, cell) => (cell as GodBeastEntry)?.Display(ChooseToModify);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), (PackType pack, int _, int _) => OnPackChanged(pack));
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refrechPackEvent), OnPackChanged);
        ListenWhileOpen(typeof(DTC0721_tagMakeItemAnswer), nameof(DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent),
            (Action<H0721_tagMakeItemAnswer>)OnAnswer);
        ListenWhileOpen(Model, nameof(GodBeastModel.AbsorbEvent), m_Attributes.AttributeAssignment);
    }

    /// <summary>Selects the equipment given by a jump, else the one with a red point, else the best.</summary>
    protected override void OnPreOpen()
    {
        int[] pieces = [.. GodBeastModel.GetGodBeast().Select(static piece => piece.gridIndex)];
        int gridToSelect = Model.ItemPlace >= 0 ? Model.ItemPlace : Model.IndexId, selectedIndex = Math.Max(0, Array.IndexOf(pieces, gridToSelect));
        (Model.ItemPlace, Model.IsToggleBool, Model.DogZBagIndex) = (-1, false, pieces.Length > 0 ? pieces[selectedIndex] : -1);
        m_Nothing.Active = pieces.Length == 0;
        ShowUnwornButton();
        m_Pieces.Refresh();
        foreach (int grid in pieces) m_Pieces.AddCell(ScrollerDataType.Header, grid);
        m_Pieces.Restart();
        m_Pieces.JumpIndex(selectedIndex);
        m_Attributes.ResetDisplay();
        m_GodBeastSlidingList.ResetFilter();
    }

    void ShowUnwornButton()
    {
        DogzPackModel.Instance.UpdateDogzStrengthens();
        m_Unworn.SetActive(DogzPackModel.Instance.dogzStrengthenEquips.Count > 0);
    }

    void ChooseToModify(int grid)
    {
        if (grid == Model.DogZBagIndex) return;
        Model.DogZBagIndex = grid;
        m_Pieces.m_Scorller.RefreshVisible();
        m_Attributes.AttributeAssignment();
        m_GodBeastSlidingList.SelectAgain();
    }

    void OnAnswer(H0721_tagMakeItemAnswer answer) { if (answer is { MakeType: (int)MakeType.DogzEquipPlus, Result: 1 }) m_Effect.Play(); }

    void OnPackChanged(PackType pack)
    {
        if (pack == PackType.DogzEquip) m_Pieces.m_Scorller.RefreshVisible();
        if (pack is not (PackType.DogzEquip or PackType.DogzItem)) return;
        m_GodBeastSlidingList.OnPackChanged();
        ShowUnwornButton();
    }
}

/// <summary>Equipment worn by an assisting beast. The cell's index is the item's grid index in the pack of worn beast equipment.</summary>
public class GodBeastEntry : CellView
{
    Picture m_Head, m_Chosen;
    ItemCell m_Item;
    Label m_Name, m_StarLevelLabel;
    PressButton m_Button;
    RedpointBehaviour m_RedPoint;

    static GodBeastModel Model => GodBeastModel.Instance;

    public void Display(Action<int> choose)
    {
        if (PackModel.Instance.GetItemByIndex(PackType.DogzEquip, index) is not { config: { } row } piece) return;
        m_Head.SetSprite(DogzConfig.Get(DogzConfig.GetBeastByGrid(index))?.HeadIcon ?? "");
        m_Item.Init(new ItemCellModel(row.ID));
        int level = GodBeastModel.GetLV(piece);
        m_Name.WriteAround(row.ItemName, name => level > 0 ? $"{name}  +{level}" : name, UIHelper.GetUIColor(row.ItemColor, true));
        m_StarLevelLabel.Text = DogzModel.Instance.GetStarLevelLabel(row.StarLevel);
        m_Chosen.SetActive(index == Model.DogZBagIndex);
        m_RedPoint.redpointId = Model.GodBeastRedPointDic.GetValueOrDefault(index)?.id ?? 0;
        m_Button.SetListener(() => choose(index));
    }
}
