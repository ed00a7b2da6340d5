namespace PracticeWorld;

/// <summary>A thing, or several alike, in one place of a pack.</summary>
public sealed class ItemStack
{
    public int Item, Count = 1;
    /// <summary>Its name for life; a part that is split off gets another.</summary>
    public string Guid = System.Guid.NewGuid().ToString("N");
    /// <summary>What makes it different from others of its kind, as the client reads it: "{'24':[4]}".</summary>
    public string Data = "";
    /// <summary>Its owner may still offer it to others; his client shows a sign on it. Worn, it is his for good.</summary>
    public bool Auctioned;
    /// <summary>When it ends; never without one.</summary>
    public DateTime? Ends;

    internal ItemConfig Row => ServerTables<ItemConfig>.Get(Item)!;
    internal bool CanStackWith(ItemStack other) => Item == other.Item && Data == "" && other.Data == "" && Auctioned == other.Auctioned && Ends is null && other.Ends is null;
}
