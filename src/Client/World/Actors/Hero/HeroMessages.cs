using Vexal.UI;

public class HA813_tagMCVirtualItemDrop : GameNetPackBasic
{
    [DWORD] public uint ItemTypeID;
    [WORD] public ushort PosX, PosY, UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
}

public class DTCA813_tagMCVirtualItemDrop : DtcBasic<HA813_tagMCVirtualItemDrop>
{
    const float GroundRayHeight = 30, GroundRayLength = 100;

    /// <summary>Without a position the item drops where the last enemy died.</summary>
    public override void Done(HA813_tagMCVirtualItemDrop record)
    {
        var place = record is { PosX: 0, PosY: 0 } ? ClientSceneManager.Instance.lastDeadPos : GActor.ToWorld(record.PosX, record.PosY);
        if (RayQuery.Cast(place + Vector3.UnitY * GroundRayHeight, -Vector3.UnitY, GroundRayLength, LayerUtility.WalkbleMask, out var ground))
            place = ground.Point;
        ClientDropItemUtility.DropInShortTime(place, (int)record.ItemTypeID);
    }
}

/// <summary>Tells the server where the hero stopped to attack.</summary>
public class C0502_tagCPlayerStopMove : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY;
    [BYTE] public byte Dir;
    [DWORD] public uint WorldTick;
}

/// <summary>The hero uses a skill. The damage in this record is only the client's estimate.</summary>
[Wrapped(0x03FE)]
public class CB405_tagCMSuperAtk : GameNetPackBasic
{
    [WORD] public ushort SkillID, PosX, PosY, TagPosX, TagPosY;
    [DWORD] public uint WorldTick;
    [WORD] public ushort HurtCount;
    [Many(nameof(HurtCount))] public tagSkillPosHurtObj[] HurtList;

    public class tagSkillPosHurtObj
    {
        [BYTE] public byte ObjType;
        [DWORD] public uint ObjID;
        [BYTE] public byte AttackType;
        [DWORD] public uint HurtHP;
    }
}

/// <summary>Position of the hero, in hundredths of world units and in cells of the server's map.</summary>
[Wrapped(0x03FE)]
public class CB409_tagCMPyMove : GameNetPackBasic
{
    [WORD] public ushort Dir, ClientPosX, ClientPosY, SeverPosX, SeverPosY;
    [DWORD] public uint WorldTick;
    [BYTE] public byte MoveType;
}
