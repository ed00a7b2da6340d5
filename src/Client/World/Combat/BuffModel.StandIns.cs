public partial class BuffModel
{
    /// <summary>The hero has a stronger blessing of the same kind than the thing would give.</summary>
    [StandIn("blessings of potions")] public bool BastBuff(int itemId) => false;
}
