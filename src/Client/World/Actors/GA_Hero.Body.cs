using Vexal.UI;

// The hero's body in the scene. It goes with him from map to map.
public partial class GA_Hero
{
    TreeObject? figure;

    /// <summary>His state machine; none before he is dressed.</summary>
    public MotionMachine? Animator => figure.Live()?.Get<MotionMachine>();

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        var home = new TreeObject(nameof(GA_Hero));
        home.Keep();
        Root = home.At;
    }

    public override void UnInit()
    {
        base.UnInit();
        Root?.Owner.Destroy();
        (Root, figure) = (null, null);
    }

    /// <summary>Shows all that he wears.</summary>
    public override void SwitchSuit()
    {
        figure.Live()?.DestroyNow();
        if (Root is null) return;
        var worn = ModelCenter.Instance.GetModel<EquipModel>().GetAppearance();
        figure = PlayerFigure.Make(PlayerDatas.Instance.baseData.Job, new(First(worn.fashionClothes, worn.clothes), First(worn.fashionWeapon, worn.weapon),
            First(worn.fashionSecondary, worn.secondary), (uint)worn.wings), Root, "AnimatorController_");
        figure.SetLayer(LayerUtility.Hero, recursive: true);
        Root.Owner.GetOrAdd<ActorShadowCaster>().Cast(figure);

        static uint First(int fashion, int plain) => (uint)(fashion != 0 ? fashion : plain);
    }

    /// <summary>The little guard that he has in his equipment comes to his side.</summary>
    public void CallGuard()
    {
        const int guardPlace = 14;
        int place = EquipSet.ClientPlaceToServerPlace(new(0, guardPlace));
        if (ModelCenter.Instance.GetModel<PackModel>().GetItemByIndex(PackType.Equip, place) is { } guard) SwitchGuard(guard.itemId);
    }
}
