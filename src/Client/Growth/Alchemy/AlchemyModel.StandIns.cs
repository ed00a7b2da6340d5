namespace Vexal.UI;

/// <summary>How often an elixir has been eaten, and how often it can be.</summary>
[StandIn("Growth/Alchemy")]
public partial class AlchemyDrugUseLimit
{
    public bool IsReachLimit() => false;
}

/// <summary>Recipes, stoves and elixirs.</summary>
[StandIn("Growth/Alchemy")]
public partial class AlchemyModel : Model
{
    [StandIn("Growth/Alchemy")] public void ReceivePackage(HA339_tagMCAttrFruitEatCntList record) { }
    [StandIn("Growth/Alchemy")] public void ReceivePackage(HA3BF_tagMCPlayerStoveMsg record) { }

    /// <summary>A recipe was learned, a stove has come further.</summary>
    public event Action? alchemyStateRefresh { add { } remove { } }

    /// <summary>The recipe with which the window opens.</summary>
    public int jumpAlchemy { get; set; }

    public int stoveLevel => 0;
    public bool TryGetAlchemyByStudyMaterial(int id, out int alchemyId) { alchemyId = 0; return false; }
    public bool IsStoveAlcheming(int alchemyType, out int alchemyId) { alchemyId = 0; return false; }
    /// <summary>0 at rest, 1 at work, 2 done.</summary>
    public int GetStoveState(int alchemyId) => 0;
    public bool IsAlchemyEnoughMaterial(int alchemyId, out Item item) { item = default; return false; }
    public bool IsGraspRecipe(int alchemyId) => false;
    public bool TryLearn(int alchmeyId, out int error) { error = 0; return false; }
    public bool TryGetAlchemyUseLimit(int id, out AlchemyDrugUseLimit? drugUseLimit) { drugUseLimit = null; return false; }
    /// <summary>How many elixirs he has eaten.</summary>
    public int GetEatenDrugs() => 0;
    public int GetAlchemyDrugUseLimit(int id) => AttrFruitConfig.Get(id)?.basicUseLimit ?? 0;
}
