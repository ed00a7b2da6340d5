namespace Vexal.UI;

/// <summary>Details of a piece of beast equipment, beside the piece that the selected beast wears in the same slot.</summary>
public class DogzDetailsWin : Window
{
    static ItemModel? shownPiece;

    DogzDetailBehaviour m_Single, m_Compare;

    static DogzModel Model => DogzModel.Instance;

    internal static void Show(ItemModel piece)
    {
        shownPiece = piece;
        WindowCenter.Instance.Open<DogzDetailsWin>();
    }

    protected override void AddListeners()
    {
        m_Single.onCloseClick += () => CloseImmediately();
        m_Compare.onCloseClick += () => CloseImmediately();
    }

    protected override void OnPreOpen()
    {
        var worn = Model.GetEquipAt(Model.presentSelectDogz, DogzModel.GetDogzIndexByPlace(shownPiece?.config?.EquipPlace ?? 0));
        m_Single.Display(shownPiece);
        m_Compare.Display(worn?.guid == shownPiece?.guid ? null : worn);
    }
}

/// <summary>One piece with its attributes. The values from its enhancement stand beside its own.</summary>
public class DogzDetailBehaviour : Component
{
    ItemCell m_Item;
    Label m_Name, m_Grade, m_Level;
    PropertyBehaviour[] m_BaseProperties = [], m_SpecialProperties = [];
    TreeObject m_Special;
    PressButton m_Close;

    public event Action? onCloseClick;

    protected override void OnCreated() => m_Close.AddListener(() => onCloseClick?.Invoke());

    /// <summary>Hides the panel if there is no piece.</summary>
    public void Display(ItemModel? piece)
    {
        this.SetActive(piece is not null);
        if (piece?.config is not { } row) return;
        var data = new DogzEquipData(row.ID, piece.gridIndex, GodBeastModel.GetLV(piece));
        var enhanced = GodBeastModel.GetEnhancedAttributes(piece);
        foreach (int property in enhanced.Keys) if (!data.HasProperty(property)) data.AddProperty(property, 0);
        m_Item.Init(piece);
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Grade.Text = DogzModel.Instance.GetStarLevelLabel(row.StarLevel);
        m_Level.Text = data.StrengthenLv > 0 ? $"+{data.StrengthenLv}" : "";
        m_Special.Active = data.specialPropertyDict is not null;
        Show(m_BaseProperties, data.basePropertyDict, enhanced);
        Show(m_SpecialProperties, data.specialPropertyDict, enhanced);
    }

    static void Show(PropertyBehaviour[] rows, Dictionary<int, int>? properties, Dictionary<int, int> enhanced)
    {
        var shown = (properties ?? []).ToArray();
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i].SetActive(i < shown.Length);
            if (i < shown.Length) rows[i].DisplayGodWeaponAdd(shown[i].Key, shown[i].Value, enhanced.GetValueOrDefault(shown[i].Key));
        }
    }
}
