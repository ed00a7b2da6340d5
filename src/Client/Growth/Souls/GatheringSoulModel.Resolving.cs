namespace Vexal.UI;

// Resolving souls into soul dust: single ones, many at once, or automatically when the pack is nearly full.
public partial class GatheringSoulModel
{
    /// <summary>Highest number of souls in one request.</summary>
    const int MaxPerRequest = 50;
    /// <summary>Seconds after which an unanswered request no longer blocks the next one.</summary>
    const double RequestTimeout = 10;
    const int MaxPoorQuality = RARA_GATHERSOUL_QUALITY - 1;

    /// <summary>Souls proposed for resolving. Removed souls leave a null entry, so that the others keep their positions.</summary>
    public List<GatherSoulItem?> resolveItems { get; } = [];

    /// <summary>
    /// Souls of the last request. Until the server has removed them, no other request is sent, because the pack indexes might already belong to
    /// new souls.
    /// </summary>
    readonly List<GatherSoulItem> requestedSouls = [];
    double requestTime;

    /// <summary>Souls are resolved automatically if the pack has fewer free places than this.</summary>
    [Tunable("GatherSoulAutoResolve")] int autoResolveRemainCount { get; set; }

    /// <summary>Raised when the player removed a soul from the proposed ones.</summary>
    public event Action? oneKeyResolveRefresh;
    /// <summary>Raised with the pack and index of a single soul before it is resolved.</summary>
    public event Action<PackType, int>? prepareResolveEvent;

    /// <summary>Whether souls are resolved automatically. Saved with the player's settings.</summary>
    public bool autoResolve
    {
        get => QuickSetting.Instance.GetQuickSettingBool(QuickSetting.QuickSettingType.GatherSoulAutoResolve, 0, false);
        set
        {
            if (value == autoResolve) return;
            QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.GatherSoulAutoResolve, value, 0);
            QuickSetting.Instance.SendPackage();
            CheckAutoResolve();
        }
    }

    /// <summary>Attribute → highest quality among the hero's souls.</summary>
    Dictionary<int, int> GetBestQualities()
    {
        var best = new Dictionary<int, int>();
        foreach (var soul in EquippedSouls.Concat(PackSouls.Where(static soul => soul.itemType != SoulRules.Essence)))
            foreach (int property in Rules.GetAttributes(soul.id)) best[property] = Math.Max(best.GetValueOrDefault(property), soul.itemColor);
        return best;
    }

    /// <summary>Souls that the hero probably doesn't need: essences, low-quality souls, and souls for which the hero has a better one.</summary>
    public void GetResolveSouls(int quality, List<GatherSoulItem?> list)
    {
        var best = GetBestQualities();
        list.Clear();
        list.AddRange(PackSouls.Where(soul => soul.itemType == SoulRules.Essence
            || IsSingleAttribute(soul, out int property)
                && (soul.itemColor <= MaxPoorQuality || soul.itemColor <= quality && soul.itemColor < best[property]))
            .Select(static soul => soul.Copy()));
    }

    /// <summary>Automatic resolving only takes essences, and low-quality souls for which the hero has a better one.</summary>
    public List<GatherSoulItem> GetAutoResolveSouls()
    {
        var best = GetBestQualities();
        return [.. PackSouls.Where(soul => soul.itemType == SoulRules.Essence
            || IsSingleAttribute(soul, out int property) && soul.itemColor <= MaxPoorQuality && soul.itemColor < best[property])];
    }

    /// <summary>Returns whether it is a normal soul (not a core soul) with a single attribute.</summary>
    bool IsSingleAttribute(GatherSoulItem soul, out int property)
    {
        var all = Rules.GetAttributes(soul.id);
        property = all.FirstOrDefault();
        return soul.itemType == SoulRules.Soul && all.Length == 1;
    }

    public void CheckAutoResolve()
    {
        if (!autoResolve || Packs.GetPackRemainCount(PackType.GatherSoul) >= autoResolveRemainCount) return;
        ResolveSouls(GetAutoResolveSouls(), isAuto: true);
    }

    /// <summary>Requests resolving the souls, unless the previous request is still unanswered.</summary>
    public void ResolveSouls(IEnumerable<GatherSoulItem> souls, bool isAuto)
    {
        if (requestedSouls.Exists(CheckExist) && Clocks.Real - requestTime < RequestTimeout) return;
        GatherSoulItem[] chosen = [.. souls.Select(static soul => soul.Copy())];
        requestedSouls.Clear();
        requestedSouls.AddRange(chosen);
        requestTime = Clocks.Real;
        SendResolvePack(requestedSouls, isAuto);
    }

    /// <summary>Soul dust returned for the soul.</summary>
    public int GetResolveReturnCost(int id, int level, bool fromCompose) => Rules.GetReturnedDust(id, level, fromCompose);

    public static void SendResolvePack(IEnumerable<GatherSoulItem> souls, bool isAuto)
    {
        foreach (var items in souls.Chunk(MaxPerRequest))
            GameNetSystem.Instance.SendInfo(new CA519_tagCMGatherSoulDecompose
            {
                IsAuto = (byte)(isAuto ? 1 : 0), PlaceIndexList = [.. items.Select(static soul => (ushort)soul.index)],
            });
    }

    /// <summary>Resolves a single soul. Only souls in the pack are allowed, because the server would read a hole's number as a pack index.</summary>
    public void SendResolvePack(GatherSoulItem item)
    {
        if (item.placeType != GatherSoulItem.InPack || !CheckExist(item)) return;
        prepareResolveEvent?.Invoke(PackType.GatherSoul, item.index);
        SendResolvePack([item], isAuto: false);
    }

    /// <summary>Resolves the soul. If it was composed, the player first confirms the list of returned materials.</summary>
    public void ExecuteResolve(GatherSoulItem item)
    {
        void Resolve()
        {
            CloseTip();
            SendResolvePack(item);
        }
        if (!ComposeModel.TryGetCompose(item.id, out var recipe)) { Resolve(); return; }
        (item, var names) = (item.Copy(), recipe.NeedItem.Select(ColouredName).ToArray());
        ConfirmCancel.ShowPopConfirm(Language.Get(ConfirmTitleKey),
            Language.Get("MultiGatherSoulResolveConfirm", ColouredName(item.id), UIHelper.JoinWithAnd(names), recipe.NeedSoulCore,
            recipe.NeedSoulSplinters, GetResolveReturnCost(item.id, item.level, true)), yes => { if (yes) Resolve(); });
    }

    static string ColouredName(int id) => ItemConfig.Get(id) is { } row ? UIHelper.AppendColor(row.ItemColor, row.ItemName, true) : "";

    /// <summary>Returns whether the soul is still at the same place with the same level.</summary>
    public bool CheckExist(GatherSoulItem item) => CheckExist(item.DisplayItem);

    public bool CheckExist(VirtualItem item)
    {
        var current = item.packType switch
        {
            PackType.InterimPack => gatherSoulHoleDict.GetValueOrDefault(item.index),
            PackType.GatherSoul => GetPackSoul(item.index),
            _ => null,
        };
        return current is not null && (current.id, current.level) == (item.id, item.level);
    }

    public void RemoveOneKeyResolve(int index)
    {
        if (index < 0 || index >= resolveItems.Count) return;
        resolveItems[index] = null;
        Signals.RaiseEach(oneKeyResolveRefresh);
    }
}
