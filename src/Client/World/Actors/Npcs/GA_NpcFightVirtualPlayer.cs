using Vexal.UI;

/// <summary>An NPC that looks like a player. It can't be selected or attacked.</summary>
public partial class GA_NpcFightVirtualPlayer : GA_NpcFightNorm
{
    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        RequestName();
    }

    public override void RequestName()
    {
        ReleaseName();
        ShowName(HeadUpName.Pattern.Player)?.SetPlayerInfo(new() { name = ActorInfo.PlayerName, alliance = "" });
    }

    public override bool CanBeSelected() => false;
    public override bool CanAtked() => false;
    public override bool CanHurted() => false;
    public override bool CanPushedBack() => false;
    public override bool CanDieFly() => false;
    public override bool CanAtkedRotate() => false;
    public override void OnSelect() { }
    public override void OnUnSelect() { }
    public override void OnClick() { }
}
