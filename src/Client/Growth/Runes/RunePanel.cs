namespace Vexal.UI;

/// <summary>Window with tabs for placing, resolving and composing runes.</summary>
public class RunePanel : OneLevelWin
{
    const int ComposePage = 2;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
        ListenWhileOpen(RuneModel.Instance, nameof(RuneModel.onJumpToCompose), () => m_Group.IfAlive()?.TriggerByOrder(ComposePage));
    }
}

/// <summary>Details of one rune.</summary>
public class RuneInfoWin : Window
{
    /// <summary>Rune to show. Must be set before the window opens.</summary>
    public static int runeId { get; set; }

    ItemBehaviour m_Item;
    Label m_Name, m_Category, m_Property, m_Description;

    protected override void OnPreOpen()
    {
        if (ItemConfig.Get(runeId) is not { } row) return;
        m_Item.SetItem(runeId, 0);
        m_Name.Text = row.ItemName;
        m_Name.Colour = UIHelper.GetUIColor(row.ItemColor, true);
        var category = RuneText.GetCategory(row);
        m_Category.Text = category;
        m_Property.Text = RuneModel.Instance.GetRunePropertyDescription(runeId, 1).Replace("\n", ", ");
        var recipe = RuneComposeConfig.GetValues().FirstOrDefault(static one => one.TagItemID == runeId);
        m_Description.Text = recipe is { NeedItem: [var first, var second] }
            ? Language.Get("Rune_FromTwo", ItemConfig.Get(first)?.ItemName, ItemConfig.Get(second)?.ItemName) : Language.Get("RuneTower12");
    }
}

/// <summary>A category of runes and its effect.</summary>
public class RuneCategoryEffectBehaviour : ScrollItem
{
    Label m_Category, m_Description;

    public override void Display(object data)
    {
        base.Display(data);
        m_Category.Text = Language.Get($"RuneType_{data}");
        m_Description.Text = Language.Get($"RuneTypeDesc_{data}");
    }
}

static class RuneText
{
    /// <summary>Name of the rune's category.</summary>
    internal static string GetCategory(ItemConfig? rune) => rune is null ? "" : Language.Get($"RuneType_{rune.Effect1}");
    internal static string GetCategory(int rune) => GetCategory(ItemConfig.Get(rune));
}
