// What messages bring and nobody keeps yet.
public partial class TreasureModel
{
    /// <summary>The treasure that brings a skill; 0 for none.</summary>
    [StandIn("Growth/Treasures")] public int GetTreasureBySkillId(int skillId) => 0;
    /// <summary>At which rank of the guests of honour a treasure of the fairies is given.</summary>
    [StandIn("Growth/Treasures")] public Dictionary<int, int> fairyTreasureGetDict { get; } = [];
    /// <summary>The treasure of that line can grow beyond that level.</summary>
    [StandIn("Growth/Treasures")] public bool HasMoreLevels(int mapId, int lineId, int level) => false;
    /// <summary>What the demon of that level asks for; none where the treasure has no such level.</summary>
    [StandIn("Growth/Treasures")] public (int fightPower, int defense)? GetDemonTerms(int mapId, int lineId, int level) => null;
    [StandIn("Growth/Treasures")] public void DemonDungeonChallengeNext(int lineId) { }
    [StandIn("Growth/Treasures")] public void ReceivePackage(HA352_tagMCMagicWeaponLVInfo record) { }
    [StandIn("Growth/Treasures")] public (int level, ulong exp) vipKillNPCTreasure { get; set; }
    [StandIn("Growth/Treasures")] public void TryOpenRegulusPopWindow() { }
    /// <summary>A treasure that has just come is shown to the player, and which one.</summary>
    [StandIn("Growth/Treasures")] public bool newGotShowing => false;
    [StandIn("Growth/Treasures")] public int newGotTreasureId { get; set; }
    /// <summary>The next look at its window shows how it wakes.</summary>
    [StandIn("Growth/Treasures")] public void SetUnlockAnim(int category, int id) { }
    /// <summary>The hero collects another treasure now; its category.</summary>
    [StandIn("Growth/Treasures")] public event Action<int>? collectingTreasureChangeEvent { add { } remove { } }
    [StandIn("Growth/Treasures")] public bool TryGetTreasure(int id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Treasure? treasure) { treasure = null; return false; }
    /// <summary>The hero's defence is enough for the next demon of that treasure, or there is none.</summary>
    [StandIn("Growth/Treasures")] public bool CanFaceDemon(int treasure) => false;
    [StandIn("Growth/Treasures")] public static string IconOf(int treasure) => "";
    /// <summary>A treasure shows the player how it has grown.</summary>
    [StandIn("Growth/Treasures")] public bool treasureStageUpShow => false;
    [StandIn("Growth/Treasures")] public event Action<int>? treasureStateChangeEvent { add { } remove { } }
    [StandIn("Growth/Treasures")] public event Action<int>? treasureCollectProgressRefresh { add { } remove { } }
    [StandIn("Growth/Treasures")] public event Action<int>? treasureStageUpEvent { add { } remove { } }
    /// <summary>A quest waits until that treasure has grown.</summary>
    [StandIn("Growth/Treasures")] public void ShowForQuest(int treasure) => Vexal.UI.WindowCenter.Instance.Open("TreasureBaseWin", forceSync: true);
}

public enum TreasureState { Collected, Collecting, Locked }

/// <summary>One treasure of the hero.</summary>
[StandIn("Growth/Treasures")]
public partial class Treasure
{
    public TreasureState state;
    public int level, skillId;
}

/// <summary>Beside the quests: how far the hero is with the treasure that he collects.</summary>
[StandIn("Growth/Treasures")]
public partial class TreasureCollectBriefInfoBehaviour : Component
{
    public void Display() { }
    public void Dispose() { }
}
