namespace Vexal.UI;

/// <summary>What all souls of the hero give together.</summary>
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
    /// <summary>What a soul gives on a level, a row for each attribute.</summary>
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
