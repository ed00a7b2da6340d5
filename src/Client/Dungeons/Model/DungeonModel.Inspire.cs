using Vexal.UI;

// Inspiring: the hero pays to deal more damage in the current dungeon.
public partial class DungeonModel
{
    /// <summary>Number of purchases by currency.</summary>
    readonly Dictionary<int, int> dungeonInspireCounts = [];
    readonly PriceChangeGuard inspirePrice = new();

    public event Action? dungeonInspireLvEvent;

    public bool inspireNoRemind { get; set; }
    public bool inspireRemindEffective { get; set; }

    public List<DungeonInspireConfig>? GetDungeonInspire(int dataMapId) => dungeonInspireDict.GetValueOrDefault(dataMapId);
    public int GetInspireMaxCount(int dataMapId) => dungeonMaxInspireCountDict.GetValueOrDefault(dataMapId);
    public int GetDungeonInspireUpper(int dataMapId) => dungeonInspireUpperDict.GetValueOrDefault(dataMapId);

    /// <param name="moneyType">0 counts the purchases of all currencies.</param>
    public int GetDungeonInspireLevel(int moneyType) =>
        moneyType == 0 ? dungeonInspireCounts.Values.Sum() : dungeonInspireCounts.GetValueOrDefault(moneyType);

    public int GetDungeonInspireCost(DungeonInspireConfig offer) => offer.GetPrice(GetDungeonInspireLevel(0));

    /// <param name="inspireType">The currency to pay with.</param>
    public void RequestInspire(int inspireType) { if (inspirePrice.TryBegin()) Send(new CA508_tagCMDoFBAction { ActionInfo = (uint)inspireType }); }

    public void UpdateInspireLevel(int moneyType, int count)
    {
        dungeonInspireCounts[moneyType] = count;
        inspirePrice.OnAnswer();
        Signals.RaiseEach(dungeonInspireLvEvent);
    }
}
