using Vexal.UI;

/// <summary>One piece in the bag that fits into the selected set.</summary>
public class CandidateEquipBehaviour : ScrollItem
{
    Picture m_BackGround, m_UnLockLabel;
    ItemCell m_ItemCell;
    Label m_EquipName, m_EquipSorce;
    PressButton m_Select;
    UIRect m_SelectedContainer;
    Material? m_NormalMaterial, m_GrayMaterial;
    CandidateEquip? candidateEquip;

    static EquipModel Model => EquipModel.Instance;

    public override void Display(object data)
    {
        base.Display(data);
        candidateEquip = data as CandidateEquip;
        DisplayBaseInfo();
        DisplayDynamicInfo(true);
        m_Select.SetListener(OpenItemTipWin);
    }

    public void DisplayBaseInfo()
    {
        if (PackModel.Instance.GetItemByGuid(candidateEquip?.guid) is not { config: { } row } item) return;
        m_ItemCell.IfAlive()?.Init(item, true);
        if (m_ItemCell.IfAlive()?.button is { } button) button.Enabled = false;
        bool unlocked = Model.IsLevelUnLocked(row.LV);
        if (m_BackGround.IfAlive() is { } background) background.Material = unlocked ? m_NormalMaterial : m_GrayMaterial
            ?? MaterialUtility.GetDefaultSpriteGrayMaterial();
        m_UnLockLabel.SetActive(!unlocked);
        m_EquipName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_EquipSorce.Write(Language.Get("DogzFunc106", item.score),
            UIHelper.GetUIColor(Model.CompareToCurrent(item.guid) > 0 ? TextColType.Green : TextColType.Red, true));
    }

    public void DisplayDynamicInfo(bool force)
    {
        if (candidateEquip is { } piece && (force || piece.selected.dirty)) m_SelectedContainer.SetActive(piece.selected.Fetch());
    }

    protected override void OnLateStep() => DisplayDynamicInfo(false);

    public void OpenItemTipWin()
    {
        if (candidateEquip is not { } piece) return;
        ItemTipUtility.Show(piece.guid, true);
        if (piece.selected.value) Model.ClearRecommendCandidateEquip();
    }

    public override void Dispose() => candidateEquip = null;
}

/// <summary>Lists the pieces in the bag for the selected set, with a button that puts on the best ones.</summary>
public class CandidateEquipWidget : Component
{
    Label m_Title;
    UIRect m_CandidateNone, m_CandidateContainer;
    CyclicScroll m_CandidateEquipScroll;
    PressButton m_OneKey;
    int level;

    /// <param name="isRecommended">True if the player has just asked for the best piece, which is at the top.</param>
    public void Display(int level, List<CandidateEquip>? candidates, bool isRecommended)
    {
        bool startsAtTop = isRecommended || level != this.level;
        this.level = level;
        m_Title.Write(Language.Get("Candidates_Title"));
        bool hasCandidates = candidates is { Count: > 0 };
        m_CandidateNone.SetActive(!hasCandidates);
        m_CandidateContainer.SetActive(hasCandidates);
        if (!hasCandidates) return;
        if (startsAtTop) m_CandidateEquipScroll.IfAlive()?.Init([.. candidates!]);
        else m_CandidateEquipScroll.IfAlive()?.Refill([.. candidates!]);
        m_OneKey.SetListener(OneKeyPutOn);
    }

    public void OneKeyPutOn() => EquipModel.Instance.OneKeyPutOn(level);
    public void Dispose() { }
}
