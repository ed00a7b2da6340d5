using Vexal.UI;

/// <summary>The map server has taken the hero in, and tells what it knows of him.</summary>
public class DTCA112_tagMCDBPlayer : DtcBasic<HA112_tagMCDBPlayer>
{
    public static event Action? playerInitEvent;

    public override void Done(HA112_tagMCDBPlayer player)
    {
        GA_Hero.recordServerPos = new(player.PosX, 0, player.PosY);
        PlayerDatas.Instance.UpdatePlayerData(player);
        if (PlayerDatas.Instance.hero is { } hero) Show(hero);
        Signals.RaiseEach(playerInitEvent);
    }

    static void Show(GA_Hero hero)
    {
        hero.ActorInfo.serverDie = hero.ActorInfo.recordServerDie;
        hero.RequestName();
        hero.SwitchRedName(StatusMgr.Instance.IsExist(PlayerDatas.Instance.PlayerId, StatusMgr.Instance.redNameBuffID));
        if (!hero.ActorInfo.serverDie) hero.IdleImmediate();
    }
}

public class DTCA202_tagMCAttackMode : DtcBasic<HA202_tagMCAttackMode>
{
    public override void Done(HA202_tagMCAttackMode mode)
    {
        if (mode.socketType != ServerType.Main || !CrossServerUtility.IsCrossServer()) PlayerDatas.Instance.OnRecv_SwitchAttackMode(mode.Mode);
    }

    /// <summary>Asks the server on which the hero fights.</summary>
    public static void Send_SwitchAttackMode(byte attackMode) => GameNetSystem.Instance.SendToHeroServer(new C030A_tagCChangeAttackMode { Mode = attackMode });
}

public class DTCA335_tagPyMCWorldAverageLv : DtcBasic<HA335_tagPyMCWorldAverageLv>
{
    public override void Done(HA335_tagPyMCWorldAverageLv level) => PlayerDatas.Instance.OnRefreshWorldLV(level.WorldLv, level.ExpRate);
}

public class DTCA709_tagObjInfoListRefresh : DtcBasic<HA709_tagObjInfoListRefresh>
{
    static readonly DTC0418_tagObjInfoRefresh single = new();

    /// <summary>Other players get their values one by one.</summary>
    public override void Done(HA709_tagObjInfoListRefresh values)
    {
        if (values.ObjID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.RefreshPlayerData(values);
        else if (GAMgr.Instance.GetBySID(values.ObjID) is GA_Player) foreach (var one in values.Singles()) single.Done(one);
    }
}

public class DTCB103_tagMCPlayerDeadTime : DtcBasic<HB103_tagMCPlayerDeadTime>
{
    public override void Done(HB103_tagMCPlayerDeadTime death) => ModelCenter.Instance.GetModel<PlayerDeadModel>().RefreshDeadModel(death);
}

public class DTCB405_tagMCAddExp : DtcBasic<HB405_tagMCAddExp>
{
    public override void Done(HB405_tagMCAddExp gain) =>
        ModelCenter.Instance.GetModel<PlayerMainDate>().KissMonsterExperience(gain.Source, (int)gain.ExpPoint, (int)gain.Exp);
}
