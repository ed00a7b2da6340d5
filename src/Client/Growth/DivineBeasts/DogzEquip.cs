namespace Vexal.UI;

/// <summary>The chosen beast among its places.</summary>
public class BeastWheel : Component
{
    ModelView m_Figure;
    Picture[] m_Links = [];
    DogzEquip[] m_DogzEquips = [];
    int shown;

    static DogzModel Model => DogzModel.Instance;
    internal DogzEquip[] Places => m_DogzEquips;

    /// <summary>What ties two places lights up once both are filled.</summary>
    /// <param name="fill">The player presses an empty place.</param>
    public void Show(Action<int> fill)
    {
        int beast = Model.presentSelectDogz;
        if (shown != beast) m_Figure.Show($"divine_beast_{beast}");
        shown = beast;
        for (int i = 0; i < m_DogzEquips.Length; i++)
        {
            m_DogzEquips[i].Display(i, fill);
            m_Links[i].SetActive(Model.WornAt(beast, i) is not null && Model.WornAt(beast, (i + 1) % m_DogzEquips.Length) is not null);
        }
    }
}

/// <summary>A place of a beast: what it wears there, or what it would like to.</summary>
public class DogzEquip : Component
{
    const float Step = 0.1f;

    PressButton m_Button;
    Picture m_Orb, m_Icon, m_Sign, m_Ring, m_Plate;
    Label strengLvTxt, m_StarLevelLabel;
    RedpointBehaviour m_RedPoint;

    static DogzModel Model => DogzModel.Instance;

    /// <param name="fill">The player presses it while it is empty.</param>
    public void Display(int index, Action<int> fill)
    {
        int beast = Model.presentSelectDogz, level = 0;
        var worn = Model.WornAt(beast, index);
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
            int asked = Model.GetDogzEquipLimitByIndex(beast, index);
            m_Orb.SetSprite("BeastOrb_0");
            m_StarLevelLabel.Write(Language.Get("Beasts_Wants", DogzModel.GetItemColorName(asked), DogzModel.GetDogzPartNameByIndex(index)), UIHelper.GetUIColor(asked, true));
            m_Button.SetListener(() => fill(index));
        }
        m_Plate.SetActive(level > 0);
        strengLvTxt.Text = $"+{level}";
    }

    /// <summary>A ring closes around what has just been put on.</summary>
    internal void Welcome()
    {
        m_Ring.SetActive(true);
        m_Ring.Fill = 0;
    }

    protected override void OnStep()
    {
        if (!m_Ring.Owner.Active) return;
        m_Ring.Fill += Step;
        if (m_Ring.Fill >= 1) m_Ring.SetActive(false);
    }
}
