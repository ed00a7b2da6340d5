using Vexal.UI;

// Strength that the hero buys for the dungeon he is in.
public partial class DungeonModel
{
    /// <summary>How often he bought, by the money that he paid with.</summary>
    readonly Dictionary<int, int> dungeonInspireCounts = [];
    readonly PriceChangeGuard inspirePrice = new();

    public event Action? dungeonInspireLvEvent;

    public bool inspireNoRemind { get; set; }
    public bool inspireRemindEffective { get; set; }

    public List<DungeonInspireConfig>? GetDungeonInspire(int dataMapId) => dungeonInspireDict.GetValueOrDefault(dataMapId);
    public int GetInspireMaxCount(int dataMapId) => dungeonMaxInspireCountDict.GetValueOrDefault(dataMapId);
    public int GetDungeonInspireUpper(int dataMapId) => dungeonInspireUpperDict.GetValueOrDefault(dataMapId);

    /// <summary>For money of all kinds: 0.</summary>
    public int GetDungeonInspireLevel(int moneyType) => moneyType == 0 ? dungeonInspireCounts.Values.Sum() : dungeonInspireCounts.GetValueOrDefault(moneyType);

    public int GetDungeonInspireCost(DungeonInspireConfig offer)
    {
        Equation.Instance.Clear();
        Equation.Instance.AddKeyValue("encourageLV", GetDungeonInspireLevel(0));
        return Equation.Instance.Eval<int>(offer.MoneyCount);
    }

    /// <summary>By the kind of money that pays for it.</summary>
    public void RequestInspire(int inspireType) { if (inspirePrice.Ask()) Send(new CA508_tagCMDoFBAction { ActionInfo = (uint)inspireType }); }

    public void UpdateInspireLevel(int moneyType, int count)
    {
        dungeonInspireCounts[moneyType] = count;
        inspirePrice.OnAnswer();
        Signals.RaiseEach(dungeonInspireLvEvent);
    }
}
