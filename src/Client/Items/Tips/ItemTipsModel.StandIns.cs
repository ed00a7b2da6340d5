namespace Vexal.UI;

/// <summary>What tips and small item windows need to know.</summary>
[StandIn("tips of items")]
public partial class ItemTipsModel : Model
{
    /// <summary>Things that are used first and then lead to their window.</summary>
    public List<int> jumpAndUseTypes { get; } = [];
    /// <summary>How many grids shall be opened, and which one the last is among those that cost something.</summary>
    public int OpenCount { get; private set; }
    public int Index { get; private set; }
    public PackType packType { get; private set; }

    public void SetExtendGirdModel(int openCount, int index, PackType type) => (OpenCount, Index, packType) = (openCount, index, type);
}
