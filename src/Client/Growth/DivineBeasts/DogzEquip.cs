namespace Vexal.UI;

/// <summary>The selected beast, surrounded by its equipment slots.</summary>
public class BeastWheel : Component
{
    ModelView m_Figure;
    Picture[] m_Links = [];
    DogzEquip[] m_DogzEquips = [];
    int shownBeast;

    static DogzModel Model => DogzModel.Instance;
    internal DogzEquip[] Slots => m_DogzEquips;

    /// <summary>Shows the selected beast. The line between two neighbouring slots lights up when both are filled.</summary>
    /// <param name="onEmptySlotClicked">Called with the slot's index when the player clicks an empty slot.</param>
    public void Show(Action<int> onEmptySlotClicked)
    {
        int beast = Model.presentSelectDogz;
        if (shownBeast != beast) m_Figure.Show($"divine_beast_{beast}");
        shownBeast = beast;
        for (int i = 0; i < m_DogzEquips.Length; i++)
        {
            m_DogzEquips[i].Display(i, onEmptySlotClicked);
            m_Links[i].SetActive(Model.GetEquipAt(beast, i) is not null && Model.GetEquipAt(beast, (i + 1) % m_DogzEquips.Length) is not null);
        }
    }
}

/// <summary>An equipment slot of a beast. Shows the item in it, or the quality and type of item that it needs.</summary>
public class DogzEquip : Component
{
    const float FillPerFrame = 0.1f;

    PressButton m_Button;
    Picture m_Orb, m_Icon, m_Sign, m_Ring, m_Plate;
    Label strengLvTxt, m_StarLevelLabel;
    RedpointBehaviour m_RedPoint;

    static DogzModel Model => DogzModel.Instance;

    /// <param name="onEmptySlotClicked">Called with the slot's index when the player clicks it while it is empty.</param>
    public void Display(int index, Action<int> onEmptySlotClicked)
    {
        int beast = Model.presentSelectDogz, level = 0;
        var worn = Model.GetEquipAt(beast, index);
        m_RedPoint.redpointId = Model.GetDogzEquipPlaceRedpointById(beast, index)?.id ?? 0;
        (m_Icon.Owner.Active, m_Sign.Owner.Active) = (worn is not null, worn is null);
        if (worn?.config is { } row)
        {
            level = GodBeastModel.GetLV(worn);
            m_Orb.SetSprite($"BeastOrb_{row.ItemColor}");
            m_Icon.SetSprite(row.IconKey);
            m_StarLevelLabel.Write(Model.GetStarLevelLabel(row.StarLevel), UIHelper.GetUIColor(row.ItemColor, true));
            m_Button.SetListener(() => ItemTipUtility.Show(worn.guid, true));
        }
        else
        {
            int requiredQuality = Model.GetDogzEquipLimitByIndex(beast, index);
            m_Orb.SetSprite("BeastOrb_0");
            string part = DogzModel.GetDogzPartNameByIndex(index), quality = DogzModel.GetItemColorName(requiredQuality).ToLowerInvariant();
            m_StarLevelLabel.Write(requiredQuality > 1 ? UIHelper.ReplaceNewLine(Language.Get("Beasts_Wants", quality, part)) : part,
                UIHelper.GetUIColor(requiredQuality, true));
            m_Button.SetListener(() => onEmptySlotClicked(index));
        }
        m_Plate.SetActive(level > 0);
        strengLvTxt.Text = $"+{level}";
    }

    /// <summary>Plays a ring animation around newly equipped items.</summary>
    internal void PlayEquipEffect()
    {
        m_Ring.SetActive(true);
        m_Ring.Fill = 0;
    }

    protected override void OnStep()
    {
        if (!m_Ring.Owner.Active) return;
        m_Ring.Fill += FillPerFrame;
        if (m_Ring.Fill >= 1) m_Ring.SetActive(false);
    }
}
