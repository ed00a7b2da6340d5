using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>Souls that are made of others, and what the player has chosen of them.</summary>
public partial class GatherSoulComposeModel : Model
{
    /// <summary>One heading of the list. All zero is none.</summary>
    public record struct ComposeCategory(int category, int quality, int propertyCount);

    readonly OrderedDictionary<ComposeCategory, List<int>> categoryDict = [];

    public IReadOnlyList<ComposeCategory> composeCategories => categoryDict.Keys;
    /// <summary>The soul with which a tip has sent him here.</summary>
    public VirtualItem jumpGatherSoulItem { get; set; }

    public event Action? onSelectCategoryChange, onSelectComposeItemChange;

    public override void Init()
    {
        foreach (var row in GatherSoulComposeConfig.GetValues())
        {
            if (GatherSoulConfig.Get(row.TagItemID) is not { } made) continue;
            var under = new ComposeCategory(row.category, ItemConfig.Get(made.ID)?.ItemColor ?? 0, made.AttrType.Length);
            if (!categoryDict.TryGetValue(under, out var souls)) categoryDict[under] = souls = [];
            souls.Add(made.ID);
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

    public List<int> SoulsOf(ComposeCategory category) => categoryDict.GetValueOrDefault(category) ?? [];
    public ComposeCategory CategoryOf(int itemId) => composeCategories.FirstOrDefault(one => categoryDict[one].Contains(itemId));

    /// <summary>The soul is made of others.</summary>
    public bool TryGetCompose(int itemId, [NotNullWhen(true)] out GatherSoulComposeConfig? compose) =>
        (compose = GatherSoulComposeConfig.Get(itemId)) is not null;
    /// <summary>The first soul that is made of it.</summary>
    public bool ExistInComposeMat(int itemId, [NotNullWhen(true)] out GatherSoulComposeConfig? compose) =>
        (compose = GatherSoulComposeConfig.GetValues().Find(row => row.NeedItem.Contains(itemId))) is not null;
}
