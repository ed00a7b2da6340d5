using Vexal.UI;

/// <summary>A player has died.</summary>
public partial class DTC0609_tagPlayerDie : DtcBasic<H0609_tagPlayerDie>
{
    public override void Done(H0609_tagPlayerDie death)
    {
        ModelCenter.Instance.GetModel<PlayerDeadModel>().PlayerDie(death.PlayerID);
        if (death.PlayerID == PlayerDatas.Instance.PlayerId && PlayerDatas.Instance.hero is { } hero) hero.ActorInfo.serverDie = true;
    }
}

/// <summary>A player lives again.</summary>
public partial class DTC0419_tagPlayerReborn : DtcBasic<H0419_tagPlayerReborn>
{
    public override void Done(H0419_tagPlayerReborn life)
    {
        ModelCenter.Instance.GetModel<PlayerDeadModel>().RebornSuccess(life);
        if (life.PlayerID != PlayerDatas.Instance.PlayerId || PlayerDatas.Instance.hero is not { } hero) return;
        hero.ActorInfo.serverDie = false;
        hero.InitBornPos(life.PosX, life.PosY);
    }
}
