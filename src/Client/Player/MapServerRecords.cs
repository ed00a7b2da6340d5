using Vexal.UI;

/// <summary>Full data of the hero, which the map server sends whenever he enters it.</summary>
public class HA112_tagMCDBPlayer : HeroRecord
{
    [WORD] public ushort PKValue;
    [BYTE] public byte BackpackLV, WarehouseLV;
    [DWORD] public uint TeamID;
    [BYTE] public byte UseGoldType, UseSilverType, AttackMode;
    [DWORD] public uint LastWeekOnlineTime;
    [BYTE] public byte FBID, FamilyLV;
    [DWORD] public uint FriendFavor, Energy, EquipShowSwitch, LuckValue, ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5;
    [BYTE] public byte Faction;
    [DWORD] public uint InfamyValue;
    [BYTE] public byte OfficialRank;
    [DWORD] public uint ChangeCoinPointTotal;
    [BYTE] public byte VIPLv, VIPLvForPhone;
    [DWORD] public uint ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10, ModelMark, ExAttr11, ExAttr12, ExAttr13, ExAttr14, OperateInfo;
    [Chars(15)] public string Operate;
    [DWORD] public uint ServerID, ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;
}

/// <summary>The hero has entered the map server, which sends his full data.</summary>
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

/// <summary>The hero's attack mode, an <see cref="E_AttackMode"/>.</summary>
public class HA202_tagMCAttackMode : GameNetPackBasic
{
    [BYTE] public byte Mode;
}

public class DTCA202_tagMCAttackMode : DtcBasic<HA202_tagMCAttackMode>
{
    public override void Done(HA202_tagMCAttackMode mode)
    {
        if (mode.socketType != ServerType.Main || !CrossServerUtility.IsCrossServer()) PlayerDatas.Instance.OnRecv_SwitchAttackMode(mode.Mode);
    }

    /// <summary>Sent to the server on which the hero fights (main or cross-server).</summary>
    public static void Send_SwitchAttackMode(byte attackMode) =>
        GameNetSystem.Instance.SendToHeroServer(new C030A_tagCChangeAttackMode { Mode = attackMode });
}

/// <summary>The average level of the server's heroes, and the extra experience rate for heroes below it.</summary>
public class HA335_tagPyMCWorldAverageLv : GameNetPackBasic
{
    [WORD] public ushort WorldLv;
    [DWORD] public uint ExpRate;
}

public class DTCA335_tagPyMCWorldAverageLv : DtcBasic<HA335_tagPyMCWorldAverageLv>
{
    public override void Done(HA335_tagPyMCWorldAverageLv level) => PlayerDatas.Instance.OnRefreshWorldLV(level.WorldLv, level.ExpRate);
}

/// <summary>Several values of one object at once.</summary>
public class HA709_tagObjInfoListRefresh : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, Count;
    [Many(nameof(Count))] public tagRefreshType[] RefreshType;

    /// <summary>Splits the record into records of one value each.</summary>
    public IEnumerable<H0418_tagObjInfoRefresh> Split() => from one in RefreshType ?? []
        select new H0418_tagObjInfoRefresh { socketType = socketType, ObjID = ObjID, ObjType = ObjType, RefreshType = one.RefreshType,
            Value = one.Value };

    public struct tagRefreshType
    {
        [BYTE] public byte RefreshType;
        [DWORD] public uint Value;
    }
}

public class DTCA709_tagObjInfoListRefresh : DtcBasic<HA709_tagObjInfoListRefresh>
{
    static readonly DTC0418_tagObjInfoRefresh single = new();

    /// <summary>Values of other players are handled one by one.</summary>
    public override void Done(HA709_tagObjInfoListRefresh values)
    {
        if (values.ObjID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.RefreshPlayerData(values);
        else if (GAMgr.Instance.GetBySID(values.ObjID) is GA_Player) foreach (var record in values.Split()) single.Done(record);
    }
}

/// <summary>When the hero last died, in the server's seconds; 0 for never.</summary>
public class HB103_tagMCPlayerDeadTime : GameNetPackBasic
{
    [DWORD] public uint DeadTime;
}

public class DTCB103_tagMCPlayerDeadTime : DtcBasic<HB103_tagMCPlayerDeadTime>
{
    public override void Done(HB103_tagMCPlayerDeadTime death) => PlayerDeadModel.Instance.RefreshDeadModel(death);
}

/// <summary>ExpPoint counts hundreds of millions of experience, Exp the rest.</summary>
public class HB405_tagMCAddExp : GameNetPackBasic
{
    [DWORD] public uint ExpPoint, Exp;
    [BYTE] public byte Source;
}

public class DTCB405_tagMCAddExp : DtcBasic<HB405_tagMCAddExp>
{
    public override void Done(HB405_tagMCAddExp gain) =>
        PlayerMainDate.Instance.KissMonsterExperience(gain.Source, (int)gain.ExpPoint, (int)gain.Exp);
}

public class C030A_tagCChangeAttackMode : GameNetPackBasic
{
    [BYTE] public byte Mode;
}
