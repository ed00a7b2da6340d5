namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class GatheringSoulModel : Model
{
    [StandIn("runes")] public void OnReceiveServerPack(HA31E_tagMCGatherSoulHoleInfo record) { }

    /// <summary>The hole for souls of the heart.</summary>
    [StandIn("gathered souls")] public int coreHole => 0;
    [StandIn("gathered souls")] public bool TryGetItem(int hole, out GatherSoulItem? soul) { soul = null; return false; }
    /// <summary>The first other hole with a soul of the same attribute; -1 for none.</summary>
    [StandIn("gathered souls")] public int IsSamePropertyCompareHoles(int exclude, GatherSoulItem soul) => -1;
    [StandIn("gathered souls")] public bool IsGatherSoulMaxLevel(int id, int level) => true;
    /// <summary>Those of the pack that would fit the hole better.</summary>
    [StandIn("gathered souls")] public bool TryGetSatisfyReplaceSouls(int hole, List<GatherSoulItem> souls) => false;
    [StandIn("gathered souls")] public void HandleSoulTipFunc(ItemOperateType type, GatherSoulItem soul) { }
    [StandIn("gathered souls")] public void ExecutePutOffSoul(GatherSoulItem soul) { }
}

/// <summary>Souls that are made of others.</summary>
[StandIn("gathered souls")]
public partial class GatherSoulComposeModel : Model
{
    public class GatherSoulCompose { public int[] requireItems = []; }

    public bool TryGetCompose(int itemId, out GatherSoulCompose? compose) { compose = null; return false; }
    /// <summary>Another soul needs it.</summary>
    public bool ExistInComposeMat(int itemId, out GatherSoulCompose? compose) { compose = null; return false; }
}

/// <summary>Raises the soul in a hole.</summary>
[StandIn("gathered souls")]
public partial class GatherSoulLevelUpWin : Window { public static int selectHole; }

/// <summary>The souls that would fit a hole.</summary>
[StandIn("gathered souls")]
public partial class GatherSoulEquipListWin : Window { public static int selectHole; }
