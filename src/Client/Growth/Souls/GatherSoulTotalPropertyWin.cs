namespace Vexal.UI;

/// <summary>Total attributes of all equipped souls.</summary>
public class GatherSoulTotalPropertyWin : Window
{
    ScrollerController m_Propertys;
    TreeObject m_Nothing;
    List<(int Property, int Value)> totals = [];

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected override void AddListeners()
    {
        m_Propertys.OnRefreshCell += (_, cell) => ((SoulPropertyCell)cell).Display(totals[cell.index].Property, totals[cell.index].Value);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulHolesRefresh), DisplayProperty);
    }

    protected override void OnPreOpen() => DisplayProperty();

    void DisplayProperty()
    {
        totals = Model.GetTotalAttributes();
        m_Nothing.Active = totals.Count == 0;
        m_Propertys.Fill(totals.Count);
    }
}

static class SoulRows
{
    /// <summary>Shows the attributes of a soul at a level, one in each row.</summary>
    internal static void ShowSoul(this PropertyBehaviour[] rows, int id, int level)
    {
        var rules = GatheringSoulModel.Instance.Rules;
        int[] attributes = rules.GetAttributes(id);
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i].SetActive(i < attributes.Length);
            if (i < attributes.Length) rows[i].DisplayUpper(attributes[i], rules.GetAttributeValue(id, attributes[i], level));
        }
    }
}

public class SoulPropertyCell : CellView
{
    PropertyBehaviour m_Property;

    public void Display(int property, int value) => m_Property.DisplayUpper(property, value);
}
