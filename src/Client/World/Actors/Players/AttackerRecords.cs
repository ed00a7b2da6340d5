/// <summary>A player has attacked the hero without a reason. The hero may attack back in any attack mode.</summary>
public class HB411_tagMCAddMaliciousAtkPlayer : GameNetPackBasic
{
    [DWORD] public uint AtkPlayerID;
}

/// <summary>Remembers the attacker and gives him a yellow name.</summary>
public class DTCB411_tagMCAddMaliciousAtkPlayer : DtcBasic<HB411_tagMCAddMaliciousAtkPlayer>
{
    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(HB411_tagMCAddMaliciousAtkPlayer record)
    {
        uint id = record.AtkPlayerID;
        if (Data.maliciousAtkPlayer.Contains(id))
        {
            DebugEx.LogWarning("DTCB411_tagMCAddMaliciousAtkPlayer => 恶意攻击玩家ID重复添加.");
            return;
        }
        Data.maliciousAtkPlayer.Add(id);
        if (Data.hero is not { } hero || GAMgr.Instance.GetBySID(id) is not GA_Player player) return;
        if (hero.SelectTarget is { ActorType: not GameObjType.gotPlayer }) Data.ReCheckAttackTarget(player);
        if (!HasRedName(id)) player.SwitchYellowName(true);
    }

    /// <summary>Players who have killed others have a red name, which takes precedence.</summary>
    internal static bool HasRedName(uint id) => StatusMgr.Instance.IsExist(id, StatusMgr.Instance.redNameBuffID);
}

/// <summary>The hero may no longer attack this player in every attack mode.</summary>
public class HB412_tagMCDelMaliciousAtkPlayer : GameNetPackBasic
{
    [DWORD] public uint AtkPlayerID;
}

public class DTCB412_tagMCDelMaliciousAtkPlayer : DtcBasic<HB412_tagMCDelMaliciousAtkPlayer>
{
    public override void Done(HB412_tagMCDelMaliciousAtkPlayer record)
    {
        uint id = record.AtkPlayerID;
        if (!PlayerDatas.Instance.maliciousAtkPlayer.Remove(id))
        {
            DebugEx.LogWarningFormat("DTCB412_tagMCDelMaliciousAtkPlayer => no such attacker: {0}", id);
            return;
        }
        if (GAMgr.Instance.GetBySID(id) is not GA_Player player) return;
        if (!DTCB411_tagMCAddMaliciousAtkPlayer.HasRedName(id)) player.SwitchYellowName(false);
        if (PlayerDatas.Instance.hero?.SelectTarget == player)
            SelectionManager.Request(player.CanAtked() ? SelectionManager.E_Type.Red : SelectionManager.E_Type.Green, player, 1);
    }
}
