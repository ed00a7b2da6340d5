/// <summary>How much there is of an item, and what became of one that was used.</summary>
public partial class PackModel
{
    /// <summary>Place in the pack and id of the item.</summary>
    public event Action<int, int>? useItemSuccessEvent;
    internal void ItemUsed(int index, int itemId) => Signals.RaiseEach(useItemSuccessEvent, index, itemId);

    public int GetItemCountByID(PackType type, int itemId) => 0;
}
