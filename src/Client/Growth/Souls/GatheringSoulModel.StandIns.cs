namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class GatheringSoulModel : Model
{
    [StandIn("Growth/Souls")] public void OnReceiveServerPack(HA31E_tagMCGatherSoulHoleInfo record) { }

    /// <summary>The hole for souls of the heart.</summary>
    [StandIn("Growth/Souls")] public int coreHole => 0;
    [StandIn("Growth/Souls")] public bool TryGetItem(int hole, out GatherSoulItem? soul) { soul = null; return false; }
    /// <summary>The first other hole with a soul of the same attribute; -1 for none.</summary>
    [StandIn("Growth/Souls")] public int IsSamePropertyCompareHoles(int exclude, GatherSoulItem soul) => -1;
    [StandIn("Growth/Souls")] public bool IsGatherSoulMaxLevel(int id, int level) => true;
    /// <summary>Those of the pack that would fit the hole better.</summary>
    [StandIn("Growth/Souls")] public bool TryGetSatisfyReplaceSouls(int hole, List<GatherSoulItem> souls) => false;
    [StandIn("Growth/Souls")] public void HandleSoulTipFunc(ItemOperateType type, GatherSoulItem soul) { }
    [StandIn("Growth/Souls")] public void ExecutePutOffSoul(GatherSoulItem soul) { }
}

/// <summary>Souls that are made of others.</summary>
[StandIn("Growth/Souls")]
public partial class GatherSoulComposeModel : Model
{
    public class GatherSoulCompose { public int[] requireItems = []; }

    public bool TryGetCompose(int itemId, out GatherSoulCompose? compose) { compose = null; return false; }
    /// <summary>Another soul needs it.</summary>
    public bool ExistInComposeMat(int itemId, out GatherSoulCompose? compose) { compose = null; return false; }
}

/// <summary>Raises the soul in a hole.</summary>
[StandIn("Growth/Souls")]
public partial class GatherSoulLevelUpWin : Window { public static int selectHole; }

/// <summary>The souls that would fit a hole.</summary>
[StandIn("Growth/Souls")]
public partial class GatherSoulEquipListWin : Window { public static int selectHole; }
