namespace Vexal.UI;

/// <summary>Total attributes of all equipped souls.</summary>
public class GatherSoulTotalPropertyWin : Window
{
    ScrollerController m_Propertys;
    TreeObject m_Nothing;
    List<(int Property, int Value)> together = [];

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected override void AddListeners()
    {
        m_Propertys.OnRefreshCell += (_, cell) => ((SoulPropertyCell)cell).Display(together[cell.index].Property, together[cell.index].Value);
        WhileOpen(Model, nameof(GatheringSoulModel.gatherSoulHolesRefresh), DisplayProperty);
    }

    protected override void OnPreOpen() => DisplayProperty();

    void DisplayProperty()
    {
        together = Model.Together();
        m_Nothing.Active = together.Count == 0;
        m_Propertys.Fill(together.Count);
    }
}

static class SoulRows
{
    /// <summary>Shows the attributes of a soul at a level, one in each row.</summary>
    internal static void ShowSoul(this PropertyBehaviour[] rows, int id, int level)
    {
        var rules = GatheringSoulModel.Instance.Rules;
        int[] gives = rules.AttributesOf(id);
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i].SetActive(i < gives.Length);
            if (i < gives.Length) rows[i].DisplayUpper(gives[i], rules.ValueOf(id, gives[i], level));
        }
    }
}

public class SoulPropertyCell : CellView
{
    PropertyBehaviour m_Property;

    public void Display(int property, int value) => m_Property.DisplayUpper(property, value);
}
