using Type = PlayerDataType;

/// <summary>A new value of one object. RefreshType is a <see cref="PlayerDataType"/>.</summary>
public class H0418_tagObjInfoRefresh : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, RefreshType;
    [DWORD] public uint Value;
}

/// <summary>
/// A new value of one object. During a visit to the cross-server, that server sends the values for fights, and the main server sends the others.
/// </summary>
public partial class DTC0418_tagObjInfoRefresh : DtcBasic<H0418_tagObjInfoRefresh>
{
    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0418_tagObjInfoRefresh record)
    {
        var type = (Type)record.RefreshType;
        if (IsFromWrongServer(type, record.socketType)) return;
        var actor = GAMgr.Instance.GetBySID(record.ObjID);
        if (type == Type.RealmLevel && actor is GActorPlayerBase player) player.SwitchRealm((int)record.Value);
        OpponentInformation.Instance.GetOpponentInformation0418(record);
        if (record.ObjID == Data.PlayerId)
        {
            if (type == Type.HP && Data.hero is { } hero) SetHp(hero.ActorInfo, record.Value);
            Data.RefreshPlayerData(record);
        }
        else if (actor is not null) Refresh(actor, type, record.Value);
    }

    static bool IsFromWrongServer(Type type, ServerType sender) => sender == ServerType.CrossSever
        ? type is Type.LV or Type.FightPower or Type.VIPLv or Type.ExpPoint
        : CrossServerUtility.IsCrossServer() && type is Type.MaxHP or Type.HP or Type.ExAttr4 or Type.MaxProDef;

    static void SetHp(GActorInfo info, uint value)
    {
        info.SyncServerHp = value;
        info.ResetHp((int)value, -1, -1, -1);
    }

    static void Refresh(GActor actor, Type type, uint value)
    {
        if (type == Type.MaxHP) actor.ActorInfo.ResetHp(-1, -1, (int)value, -1);
        else if (type == Type.HP) SetHp(actor.ActorInfo, value);
        else if (type == Type.Speed && actor is GActorNpcFight) actor.SetSpeed(value);
        if (actor is GA_Player player) Refresh(player, type, value);
    }

    static void Refresh(GA_Player player, Type type, uint value)
    {
        var info = player.ActorInfo;
        switch (type)
        {
            case Type.LV: info.LV = (ushort)value; break;
            case Type.Family: info.familyID = value; break;
            case Type.TeamID: info.teamID = value; break;
            case Type.ExAttr1: info.ExAttr1 = value; break;
            case Type.Faction: info.faction = (int)value; break;
            case Type.RealmLevel: info.realm = value; break;
            case Type.BattleValEx1: player.CalculateAtkSpeed(value); break;
            case Type.SpeedValue: player.CalculateMoveSpeed((ushort)value); break;
        }
        player.UpdateData((int)type, value);
        // After such a change an ally may have become an enemy, or the other way round.
        if (type is Type.Family or Type.TeamID or Type.Faction) Data.ReCheckAttackTarget(player);
    }
}

/// <summary>A value that doesn't fit into 32 bits. <see cref="ValueEx"/> counts units of 100 million.</summary>
public class H0440_tagObjInfoRefreshEx : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, RefreshType;
    [DWORD] public uint Value, ValueEx;
}

/// <summary>Health that doesn't fit into 32 bits.</summary>
public class DTC0440_tagObjInfoRefreshEx : DtcBasic<H0440_tagObjInfoRefreshEx>
{
    public override void Done(H0440_tagObjInfoRefreshEx record)
    {
        if (GAMgr.Instance.GetBySID(record.ObjID) is not GActorFight { ActorInfo: { } info }) return;
        if ((Type)record.RefreshType == Type.MaxHP) info.ResetHp(-1, -1, (int)record.Value, (short)record.ValueEx);
        if ((Type)record.RefreshType != Type.HP) return;
        (info.SyncServerHp, info.SyncServerHpEx) = (record.Value, record.ValueEx);
        info.ResetHp((int)record.Value, (short)record.ValueEx, -1, -1);
    }
}

/// <summary>A hit or a healing, the number to show, and the health that is left.</summary>
public class H0423_tagObjPropertyRefreshView : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [DWORD] public uint SkillID, DiffValue;
    [BYTE] public byte AttackType;
    [DWORD] public uint SrcObjID;
    [BYTE] public byte SrcObjType;
    [DWORD] public uint HP, HPEx;
}

/// <summary>A hit or a healing that doesn't belong to a skill, with the number to show.</summary>
public class DTC0423_tagObjPropertyRefreshView : DtcBasic<H0423_tagObjPropertyRefreshView>
{
    public override void Done(H0423_tagObjPropertyRefreshView change)
    {
        if (change.socketType == ServerType.Main && CrossServerUtility.IsCrossServer()) return;
        if (GAMgr.Instance.GetBySID(PersonalEnemy.ToClientId(change.ObjID)) is { } target) Show(target, change);
    }

    static void Show(GActor target, H0423_tagObjPropertyRefreshView change)
    {
        var info = target.ActorInfo;
        (info.SyncServerHp, info.SyncServerHpEx) = (change.HP, change.HPEx);
        GAStaticDefine.PopHp(GAMgr.Instance.GetBySID(change.SrcObjID), target, change.AttackType, (int)change.DiffValue);
        ulong newHp = change.HP + (ulong)change.HPEx * GActorInfo.FullHp;
        if ((HurtAttackType)change.AttackType == HurtAttackType.Recovery) info.IncreaseHp(GetDifference(newHp, info.RealHp));
        else info.ReduceHp(GetDifference(info.RealHp, newHp));
        if (change.ObjID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.ShowHeroHp(change.HP);
    }

    static uint GetDifference(ulong more, ulong less) => more > less ? (uint)Math.Min(more - less, uint.MaxValue) : 0;
}
