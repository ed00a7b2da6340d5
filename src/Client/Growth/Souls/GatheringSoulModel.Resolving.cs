namespace Vexal.UI;

// Souls that nobody needs become dust, one at a time, many at once, or by themselves when the pack runs full.
public partial class GatheringSoulModel
{
    /// <summary>So many places fit into a request.</summary>
    const int Batch = 50;
    /// <summary>Seconds after which a request that was never answered counts as over.</summary>
    const double Forgotten = 10;
    const int Poor = RARA_GATHERSOUL_QUALITY - 1;

    /// <summary>What the window of dissolving proposes. Places are kept: what leaves is empty from then on.</summary>
    public List<GatherSoulItem?> resolveItems { get; } = [];

    /// <summary>The souls of the last request. While the server hasn't removed them, no other request is sent: it would name places that may
    /// hold new souls by the time the server reads it.</summary>
    readonly List<GatherSoulItem> resolving = [];
    double resolvingSince;

    /// <summary>With fewer free places than this the pack empties itself.</summary>
    [Tunable("GatherSoulAutoResolve")] int autoResolveRemainCount { get; set; }

    /// <summary>An entry of what is proposed has been taken out.</summary>
    public event Action? oneKeyResolveRefresh;
    /// <summary>A single soul is about to go: where it lies.</summary>
    public event Action<PackType, int>? prepareResolveEvent;

    /// <summary>The player lets the pack empty itself.</summary>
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

    /// <summary>The best quality that he has of each attribute.</summary>
    Dictionary<int, int> BestQualities()
    {
        var best = new Dictionary<int, int>();
        foreach (var soul in Worn.Concat(Pack.Where(static soul => soul.itemType != SoulRules.Essence)))
            foreach (int property in Rules.AttributesOf(soul.id)) best[property] = Math.Max(best.GetValueOrDefault(property), soul.itemColor);
        return best;
    }

    /// <summary>Souls that he may not need any more: essences, poor ones, and those of which he has better.</summary>
    public void GetResolveSouls(int quality, List<GatherSoulItem?> list)
    {
        var best = BestQualities();
        list.Clear();
        list.AddRange(Pack.Where(soul => soul.itemType == SoulRules.Essence
            || IsPlain(soul, out int property) && (soul.itemColor <= Poor || soul.itemColor <= quality && soul.itemColor < best[property]))
            .Select(static soul => soul.Copy()));
    }

    /// <summary>By themselves only essences go, and poor souls of which he has better.</summary>
    public List<GatherSoulItem> GetAutoResolveSouls()
    {
        var best = BestQualities();
        return [.. Pack.Where(soul => soul.itemType == SoulRules.Essence
            || IsPlain(soul, out int property) && soul.itemColor <= Poor && soul.itemColor < best[property])];
    }

    /// <summary>No house, and good for one thing.</summary>
    bool IsPlain(GatherSoulItem soul, out int property)
    {
        var all = Rules.AttributesOf(soul.id);
        property = all.FirstOrDefault();
        return soul.itemType == SoulRules.Soul && all.Length == 1;
    }

    public void CheckAutoResolve()
    {
        if (!autoResolve || Packs.GetPackRemainCount(PackType.GatherSoul) >= autoResolveRemainCount) return;
        ResolveSouls(GetAutoResolveSouls(), isAuto: true);
    }

    /// <summary>Asks the server to turn these souls into dust, unless it hasn't answered the last such request yet.</summary>
    public void ResolveSouls(IEnumerable<GatherSoulItem> souls, bool isAuto)
    {
        if (resolving.Exists(CheckExist) && Clocks.Real - resolvingSince < Forgotten) return;
        GatherSoulItem[] chosen = [.. souls.Select(static soul => soul.Copy())];
        resolving.Clear();
        resolving.AddRange(chosen);
        resolvingSince = Clocks.Real;
        SendResolvePack(resolving, isAuto);
    }

    /// <summary>The dust that a soul becomes.</summary>
    public int GetResolveReturnCost(int id, int level, bool fromCompose) => Rules.ReturnOf(id, level, fromCompose);

    public static void SendResolvePack(IEnumerable<GatherSoulItem> souls, bool isAuto)
    {
        foreach (var some in souls.Chunk(Batch))
            GameNetSystem.Instance.SendInfo(new CA519_tagCMGatherSoulDecompose
            {
                IsAuto = (byte)(isAuto ? 1 : 0), PlaceIndexList = [.. some.Select(static soul => (ushort)soul.index)],
            });
    }

    /// <summary>Only what lies in the pack: the server would take a hole's number for a place there.</summary>
    public void SendResolvePack(GatherSoulItem item)
    {
        if (item.placeType != GatherSoulItem.InPack || !CheckExist(item)) return;
        prepareResolveEvent?.Invoke(PackType.GatherSoul, item.index);
        SendResolvePack([item], isAuto: false);
    }

    /// <summary>A soul that was made of others falls apart into them, so the player hears what he will have.</summary>
    public void ExecuteResolve(GatherSoulItem item)
    {
        void Resolve()
        {
            CloseTip();
            SendResolvePack(item);
        }
        if (!Recipes.TryGetCompose(item.id, out var recipe)) { Resolve(); return; }
        (item, var names) = (item.Copy(), recipe.NeedItem.Select(ColouredName).ToArray());
        var parts = names.Length < 2 ? string.Concat(names) : string.Join(Language.Get("ListComma"), names[..^1]) + Language.Get("GatherSoulAnd") + names[^1];
        ConfirmCancel.ShowPopConfirm(Language.Get(Title),
            Language.Get("MultiGatherSoulResolveConfirm", ColouredName(item.id), parts, recipe.NeedSoulCore,
            recipe.NeedSoulSplinters, GetResolveReturnCost(item.id, item.level, true)), yes => { if (yes) Resolve(); });
    }

    static string ColouredName(int id) => ItemConfig.Get(id) is { } row ? UIHelper.AppendColor(row.ItemColor, row.ItemName, true) : "";

    /// <summary>The soul still is where it was, and what it was.</summary>
    public bool CheckExist(GatherSoulItem item) => CheckExist(item.Shown);

    public bool CheckExist(VirtualItem item)
    {
        var there = item.packType switch
        {
            PackType.InterimPack => gatherSoulHoleDict.GetValueOrDefault(item.index),
            PackType.GatherSoul => InPack(item.index),
            _ => null,
        };
        return there is not null && (there.id, there.level) == (item.id, item.level);
    }

    public void RemoveOneKeyResolve(int index)
    {
        if (index < 0 || index >= resolveItems.Count) return;
        resolveItems[index] = null;
        Signals.RaiseEach(oneKeyResolveRefresh);
    }
}
