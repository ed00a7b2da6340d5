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

        static uint First(int fashion, int plain) => (uint)(fashion != 0 ? fashion : plain);
    }
}
