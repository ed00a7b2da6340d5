using System.Text.Json.Serialization;

namespace PracticeWorld;

/// <summary>An item in one slot of a pack, or a stack of several equal ones.</summary>
public sealed class ItemStack
{
    public int Item, Count = 1;
    /// <summary>Id that never changes. A part that is split off gets a new one.</summary>
    public string Guid = System.Guid.NewGuid().ToString("N");
    /// <summary>Additional data in the client's format, for example "{'24':[4]}" for upgrades.</summary>
    public string Data = "";
    /// <summary>True while the owner can still auction the item, which the client shows with a mark. He can't any more once he has worn it.</summary>
    [JsonPropertyName("Auctioned")] public bool CanBeAuctioned;
    /// <summary>When the item expires, or null if it doesn't.</summary>
    public DateTime? Ends;

    internal ItemConfig Row => ServerTables<ItemConfig>.Get(Item)!;
    internal bool CanStackWith(ItemStack other) =>
        Item == other.Item && Data == "" && other.Data == "" && CanBeAuctioned == other.CanBeAuctioned && Ends is null && other.Ends is null;
}
