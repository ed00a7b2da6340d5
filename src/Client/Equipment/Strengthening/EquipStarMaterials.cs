namespace Vexal.UI;

/// <summary>The pieces that the player is choosing to use up for a star.</summary>
public class EquipStarMaterialSelectModel : Model
{
    const float Certain = 0.999f, NearlySure = 0.945f;

    readonly List<string> selectedMaterials = [];
    public event Action? materialSelectEvent;

    static EquipStarModel Stars => ModelCenter.Instance.GetModel<EquipStarModel>();
    internal static Int2 Position => new(Stars.selectedLevel.value, Stars.selectedPlace.value);

    public void InitMaterials(IEnumerable<string> guids) => selectedMaterials.AddRange(guids);
    public void ClearSelectedMaterials() => selectedMaterials.Clear();
    public List<string> GetSelectedMaterials() => selectedMaterials;
    public bool IsSelectedMaterial(string guid) => selectedMaterials.Contains(guid);

    public float CalculateSuccessRate()
    {
        float sum = selectedMaterials.Sum(static guid => Stars.GetMaterialSuccessRate(Position, guid));
        return sum >= NearlySure ? Math.Max(sum, 1) : sum;
    }

    public void AddMaterial(string guid)
    {
        if (CalculateSuccessRate() > Certain) { SysNotifyMgr.Instance.ShowTip("StarLevelUp6"); return; }
        if (IsSelectedMaterial(guid)) return;
        selectedMaterials.Add(guid);
        Signals.RaiseEach(materialSelectEvent);
    }

    public void RemoveMaterial(string guid) { if (selectedMaterials.Remove(guid)) Signals.RaiseEach(materialSelectEvent); }
}

/// <summary>The pieces of the bag that a star may use up. What the hero can spare comes first.</summary>
public class EquipStarMaterialSelectWin : Window
{
    const int InRow = 2, Likely = 50, VeryLikely = 80;

    ScrollerController? m_MaterialScroll;
    Label? m_SuccessRate;
    PressButton? m_OneKeySelect, m_Confirm, m_Close;
    List<string> candidates = [];

    static EquipStarMaterialSelectModel Model => ModelCenter.Instance.GetModel<EquipStarMaterialSelectModel>();
    static EquipStarModel Stars => ModelCenter.Instance.GetModel<EquipStarModel>();

    protected override void AddListeners()
    {
        m_OneKeySelect.AddListener(OneKeyAddMaterials);
        m_Confirm.AddListener(ConfirmSelectedMaterials);
        m_Close.AddListener(CloseClick);
        if (m_MaterialScroll.Live() is { } list)
            list.OnRefreshCell += (_, cell) => (cell as EquipStarMaterialCandidateCouple)?.Display([.. candidates.Skip(cell.index * InRow).Take(InRow)]);
    }

    protected override void OnPreOpen()
    {
        Model.ClearSelectedMaterials();
        Model.InitMaterials(Stars.normalMaterials.Fetch());
        Model.materialSelectEvent += OnChosen;
        var position = EquipStarMaterialSelectModel.Position;
        candidates = [.. (Stars.GetMaterials(position, Stars.GetStarLevel(position) + 1) ?? []).OrderBy(Rank)];
        if (m_MaterialScroll.Live() is { } list)
        {
            list.Refresh();
            for (int row = 0; row * InRow < candidates.Count; row++) list.AddCell(ScrollerDataType.Header, row);
            list.Restart();
        }
        DisplaySuccessRate();
    }

    protected override void OnPreClose() => Model.materialSelectEvent -= OnChosen;

    static (bool, bool, bool, int, int) Rank(string guid)
    {
        var item = ModelCenter.Instance.GetModel<PackModel>().GetItemByGuid(guid)!;
        bool isBetter = ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) == 1;
        return (item.isAuction, !isBetter, item.config?.SuiteiD < 1, item.score, (int)item.itemId);
    }

    void OnChosen()
    {
        DisplaySuccessRate();
        m_MaterialScroll.Live()?.m_Scorller.RefreshVisible();
    }

    void DisplaySuccessRate()
    {
        int rate = (int)MathF.Round(Model.CalculateSuccessRate() * 100);
        m_SuccessRate.Write(Language.Get("EquipStar13", rate), UIHelper.GetUIColor(rate < Likely ? TextColType.Red : rate < VeryLikely ? TextColType.NavyBrown : TextColType.Green, true));
    }

    void OneKeyAddMaterials()
    {
        foreach (var guid in candidates)
        {
            if (Model.CalculateSuccessRate() >= 1) return;
            Model.AddMaterial(guid);
        }
    }

    void ConfirmSelectedMaterials()
    {
        foreach (var guid in Model.GetSelectedMaterials().ToArray()) Stars.AddMaterial(guid);
        CloseClick();
    }
}

/// <summary>Two pieces in a row.</summary>
public class EquipStarMaterialCandidateCouple : CellView
{
    EquipStarMaterialCandidate?[] m_Behaviours = [];

    public void Display(string[] guids)
    {
        for (int i = 0; i < m_Behaviours.Length; i++)
        {
            m_Behaviours[i].SetActive(i < guids.Length);
            if (i < guids.Length) m_Behaviours[i].Live()?.Display(guids[i]);
        }
    }
}

/// <summary>A piece, and how much likelier it makes the star.</summary>
public class EquipStarMaterialCandidate : Component
{
    Picture? m_SelectedSign, m_AuctionIcon;
    PressButton? m_Select;
    ItemBehaviour? m_Item;
    Label? m_ItemName, m_Rate;

    public void Display(string equip)
    {
        if (ModelCenter.Instance.GetModel<PackModel>().GetItemByGuid(equip) is not { config: { } row } item) return;
        var model = ModelCenter.Instance.GetModel<EquipStarMaterialSelectModel>();
        m_Item.Live()?.SetItem(row.ID, 1);
        m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        float rate = ModelCenter.Instance.GetModel<EquipStarModel>().GetMaterialSuccessRate(EquipStarMaterialSelectModel.Position, equip);
        m_Rate.Write(Language.Get("EquipStar12", MathF.Round(rate * 100)));
        m_AuctionIcon.SetActive(item.isAuction);
        bool isChosen = model.IsSelectedMaterial(equip);
        m_SelectedSign.SetActive(isChosen);
        m_Select.SetListener(() => { if (isChosen) model.RemoveMaterial(equip); else model.AddMaterial(equip); });
    }
}
