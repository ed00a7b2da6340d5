/// <summary>An offer can contain items that need a higher level than the hero's. Its card then says from which level he can use them all.</summary>
static class OfferLevel
{
    /// <summary>The line for the card; empty if the hero can use everything now.</summary>
    internal static string GetNote(IEnumerable<Item> items)
    {
        int level = items.Select(static item => ItemConfig.Get(item.id)?.UseLV ?? 0).DefaultIfEmpty().Max();
        return PlayerDatas.Instance.baseData.LV >= level ? "" : UIHelper.AppendColor(TextColType.Red, Language.Get("Offer_Level", level), true);
    }
}
