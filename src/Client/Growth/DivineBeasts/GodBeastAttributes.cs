namespace Vexal.UI;

/// <summary>The equipment selected for enhancement, with a preview of the result and the button that starts it.</summary>
public class GodBeastAttributes : Component
{
    ItemCell m_Item;
    Label m_Name, m_StarLevelLabel, m_Level, m_NextLevel, m_Experience, m_Price;
    IntensifySmoothSlider m_Bar;
    SlideBar m_Preview;
    PropertyBehaviour[] m_Properties = [];
    TreeObject m_Content, m_Next, m_Full, m_Acts, m_Costs;
    TickBox m_Double;
    PressButton m_Strengthen;
    /// <summary>Grid index of the item whose progress the bar shows. The bar only animates while the item stays the same.</summary>
    int barGridIndex = -1;

    /// <summary>Raised when the player has chosen or given up doubled experience.</summary>
    public event Action? onDoubleChange;

    static GodBeastModel Model => GodBeastModel.Instance;
    static ItemModel? m_DogZItemModel => PackModel.Instance.GetItemByIndex(PackType.DogzEquip, Model.DogZBagIndex);

    protected override void OnCreated()
    {
        m_Strengthen.AddListener(OnClickStrengthBtn);
        m_Double.AddListener(OnClickToggle);
    }

    void OnClickToggle(bool on)
    {
        Model.IsToggleBool = on;
        AttributeAssignment();
        onDoubleChange?.Invoke();
    }

    public void ResetDisplay()
    {
        barGridIndex = -1;
        m_Double.IsOn = false;
        AttributeAssignment();
    }

    public void AttributeAssignment()
    {
        var piece = m_DogZItemModel;
        m_Content.Active = piece is not null;
        if (piece?.config is not { } row) return;
        int level = GodBeastModel.GetLV(piece), gain = Model.GainProficiency, next = Math.Max(level + 1, Model.ToLv(piece, gain));
        bool isFull = level >= Model.GetMaxLevel(piece);
        m_Item.Init(new ItemCellModel(row.ID));
        m_Item.button.SetListener(() => ItemTipUtility.Show(piece.guid, true));
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_StarLevelLabel.Text = DogzModel.Instance.GetStarLevelLabel(row.StarLevel);
        (m_Level.Text, m_NextLevel.Text) = ($"+{level}", $"+{next}");
        (m_Next.Active, m_Acts.Active, m_Full.Active) = (!isFull, !isFull, isFull);
        SetAddAttributes(GodBeastModel.GetLevelRow(piece, level), isFull ? null : GodBeastModel.GetLevelRow(piece, next));
        SetExperienceBar(piece, isFull ? level - 1 : level, isFull ? 0 : gain, isFull);
        bool isAnySelected = Model.Absorption_Dic.Count > 0;
        m_Costs.Active = !isAnySelected || Model.SelectedGain.Price > 0;
        m_Price.Text = isAnySelected ? Language.Get("Beasts_TwicePrice", Model.SelectedGain.Price) : Language.Get("Beasts_TwiceAsk");
        m_Strengthen.SetInteractable(m_Strengthen.Owner.FindBelow<Label>(true), gain > 0);
    }

    void SetAddAttributes(DogzEquipPlusConfig? now, DogzEquipPlusConfig? next)
    {
        for (int i = 0; i < m_Properties.Length; i++)
        {
            bool shown = i < now?.attType.Length;
            m_Properties[i].SetActive(shown);
            if (shown) m_Properties[i].DisplayGodWeaponAdd(now!.attType[i], now.attValue[i], next is null ? 0 : next.attValue[i] - now.attValue[i]);
        }
    }

    /// <summary>Shows the progress within the current level. At the highest level, the bar shows the last completed level.</summary>
    void SetExperienceBar(ItemModel piece, int level, int gain, bool isFull)
    {
        int before = GodBeastModel.GetLevelRow(piece, level - 1)?.upExpTotal
            ?? 0, neededExperience = (GodBeastModel.GetLevelRow(piece, level)?.upExpTotal ?? 0) - before;
        int levelExperience = isFull ? neededExperience : GodBeastModel.GetProficiency(piece) - before;
        m_Experience.Text = Language.Get("Growth_Experience", levelExperience, neededExperience)
            + (gain > 0 ? $" ({Language.Get("DogzGreenText", gain)})" : "");
        m_Preview.SetActive(gain > 0);
        m_Preview.Value = neededExperience > 0 ? Math.Min(1, (float)(levelExperience + gain) / neededExperience) : 0;
        float progress = neededExperience > 0 ? (float)levelExperience / neededExperience : 0;
        m_Bar.stage = isFull ? level + 1 : level;
        if (barGridIndex != piece.gridIndex || isFull)
        {
            m_Bar.ResetStage();
            m_Bar.ResetValue(progress);
        }
        (barGridIndex, m_Bar.value) = (piece.gridIndex, progress);
    }

    /// <summary>Asks for confirmation before precious items or diamonds are spent.</summary>
    void OnClickStrengthBtn()
    {
        var sum = Model.SelectedGain;
        if (Model.Absorption_Dic.Count == 0 || m_DogZItemModel is null) return;
        bool isDoubled = Model.IsToggleBool && sum.DoubleProficiency > sum.SingleProficiency;
        KeyValuePair<int, int>[] chosen = [.. Model.Absorption_Dic];
        Action act = () => Send(chosen, isDoubled);
        if (isDoubled && sum.Price > 0)
            act = () => AskConfirmation(Language.Get("DogzDoubleRemind", sum.Price), () => { if (Diamonds.CanPay(sum.Price)) Send(chosen, true); });
        if (Model.IsNeedEquipment()) AskConfirmation(Language.Get("DogzStrengConfirm"), act); else act();
    }

    static void AskConfirmation(string question, Action act) => ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, isYes => { if (isYes) act(); });

    /// <summary>
    /// Sends the confirmed items and clears the selection, so that a second click doesn't spend them again. Only the items that the player
    /// confirmed are sent, because the selection may change while the question is open.
    /// </summary>
    static void Send(KeyValuePair<int, int>[] chosen, bool isDoubled)
    {
        if (!chosen.SequenceEqual(Model.Absorption_Dic)) return;
        DogzModel.Instance
            .SendDogzEquipStrength(Model.DogZBagIndex, [.. Model.Absorption_Dic.Keys], [.. Model.Absorption_Dic.Values], isDoubled ? 1 : 0);
        Model.Absorption_Dic.Clear();
        Model.AbsorbEventUpdate();
    }
}
