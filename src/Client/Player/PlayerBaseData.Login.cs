/// <summary>Copies the full records of a login into the fields.</summary>
public partial class PlayerBaseData
{
    /// <summary>The cross-server's record only has valid values for the hero's identity and position.</summary>
    public void UpdateData(H0102_tagCDBPlayer record)
    {
        if (record.socketType == ServerType.CrossSever) UpdatePosition(record);
        else
        {
            LoginFields<H0102_tagCDBPlayer>.Copy(this, record);
            (Setting, equipShowSwitch) = (record.Setting, record.EquipShowSwitch);
            mainServerMapIdRecord = MapID;
        }
        // On the cross-server, health comes from that server only.
        bool isFromHeroServer = record.socketType == ServerType.CrossSever || !CrossServerUtility.IsCrossServer();
        if (isFromHeroServer) (HP, AttackMode) = (record.HP, record.AttackMode);
        if (PlayerDatas.Instance.hero?.ActorInfo is not { } actor) return;
        actor.familyID = FamilyId;
        if (isFromHeroServer) actor.ResetHp((int)HP, -1, -1, -1);
    }

    void UpdatePosition(H0102_tagCDBPlayer record)
    {
        PlayerName = UIHelper.ServerStringTrim(record.PlayerName).Trim();
        MapID = record.MapID;
        dungeonLineId = (int)record.ExAttr3;
        FBID = record.FBID;
        PosX = record.PosX;
        PosY = record.PosY;
    }

    /// <summary>The map server's record is valid on either connection.</summary>
    public void UpdateData(HA112_tagMCDBPlayer record)
    {
        LoginFields<HA112_tagMCDBPlayer>.Copy(this, record);
        (HP, AttackMode) = (record.HP, record.AttackMode);
        if (record.socketType == ServerType.Main) mainServerMapIdRecord = MapID;
        PlayerDatas.Instance.hero?.ActorInfo?.ResetHp((int)HP, -1, -1, -1);
    }
}
