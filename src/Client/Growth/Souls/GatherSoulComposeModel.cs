using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>Souls that can be composed from other souls, and the player's selection.</summary>
public partial class GatherSoulComposeModel : Model
{
    /// <summary>One heading of the list. The default value stands for none.</summary>
    public record struct ComposeCategory(int category, int quality, int propertyCount);

    readonly OrderedDictionary<ComposeCategory, List<int>> categoryDict = [];

    public IReadOnlyList<ComposeCategory> composeCategories => categoryDict.Keys;
    /// <summary>Soul to use as material, given by the soul's tip.</summary>
    public VirtualItem jumpGatherSoulItem { get; set; }

    public event Action? onSelectCategoryChange, onSelectComposeItemChange;

    public override void Init()
    {
        foreach (var row in GatherSoulComposeConfig.GetValues())
        {
            if (GatherSoulConfig.Get(row.TagItemID) is not { } soul) continue;
            var category = new ComposeCategory(row.category, ItemConfig.Get(soul.ID)?.ItemColor ?? 0, soul.AttrType.Length);
            if (!categoryDict.TryGetValue(category, out var souls)) categoryDict[category] = souls = [];
            souls.Add(soul.ID);
        }
    }

    public ComposeCategory selectCategory
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(onSelectCategoryChange);
        }
    }

    public int selectItemId
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(onSelectComposeItemChange);
        }
    }

    public List<int> GetSouls(ComposeCategory category) => categoryDict.GetValueOrDefault(category) ?? [];
    public ComposeCategory GetCategory(int itemId) => composeCategories.FirstOrDefault(one => categoryDict[one].Contains(itemId));

    /// <summary>Returns whether the soul can be composed, with its recipe.</summary>
    public bool TryGetCompose(int itemId, [NotNullWhen(true)] out GatherSoulComposeConfig? compose) =>
        (compose = GatherSoulComposeConfig.Get(itemId)) is not null;
    /// <summary>Finds the first recipe that uses the soul as material.</summary>
    public bool ExistInComposeMat(int itemId, [NotNullWhen(true)] out GatherSoulComposeConfig? compose) =>
        (compose = GatherSoulComposeConfig.GetValues().Find(row => row.NeedItem.Contains(itemId))) is not null;
}
