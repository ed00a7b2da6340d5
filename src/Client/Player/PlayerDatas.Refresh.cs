/// <summary>Applies the server's records to the hero's data and raises the events in a fixed order.</summary>
public partial class PlayerDatas
{
    /// <summary>Called at each login, and when the hero enters the cross-server.</summary>
    public void InitPlayerData(H0102_tagCDBPlayer record)
    {
        if (record.PlayerID != PlayerId && record.socketType == ServerType.Main) ClearRefreshedValues();
        baseData.UpdateData(record);
        HangUpSetModel.Instance.SetOfflinePluginTime((int)baseData.hangTime);
        Signals.RaiseEach(playerDataUpdateEvent);
    }

    /// <summary>
    /// A login doesn't bring these values, only refreshes do. Without this, the new hero would have those of the previous one, and the difference
    /// would show as a gain.
    /// </summary>
    void ClearRefreshedValues()
    {
        PlayerDataDict.Clear();
        HeroFields<PlayerBaseData>.Clear(baseData);
        HeroFields<PlayerExtersionData>.Clear(extersion);
    }

    public void UpdatePlayerData(HA112_tagMCDBPlayer record)
    {
        baseData.UpdateData(record);
        if (hero is not null)
        {
            hero.InitBornPos(baseData.PosX, baseData.PosY);
            CameraController.Instance?.Apply();
        }
        Signals.RaiseEach(playerDataUpdateEvent);
    }

    public void RefreshPlayerData(H0418_tagObjInfoRefresh record)
    {
        UpdatePlayerData(record);
        StoreModel.RefreshTCBPlayerData(record);
        Signals.RaiseEach(playerDataUpdateEvent);
    }

    public void RefreshPlayerData(HA709_tagObjInfoListRefresh record)
    {
        if (record.ObjID != PlayerId) return;
        foreach (var single in record.Split())
        {
            var type = (PlayerDataType)single.RefreshType;
            if (IsOutdated(type, record.socketType) || ClientDungeonStageUtility.isClientDungeon && type == PlayerDataType.HP) continue;
            StoreModel.RefreshTCBPlayerData(single);
            UpdatePlayerData(single);
        }
        Signals.RaiseEach(playerDataUpdateEvent);
    }

    /// <summary>While the hero is on the cross-server, the main server's values for his health are outdated.</summary>
    static bool IsOutdated(PlayerDataType type, ServerType from) => from == ServerType.Main && CrossServerUtility.IsCrossServer()
        && type is PlayerDataType.MaxHP or PlayerDataType.HP or PlayerDataType.ExAttr4 or PlayerDataType.MaxProDef;

    /// <summary>Applies one value, but doesn't raise playerDataUpdateEvent.</summary>
    public void UpdatePlayerData(H0418_tagObjInfoRefresh record)
    {
        if (record.ObjID != PlayerId) return;
        var type = (PlayerDataType)record.RefreshType;
        RaiseAttributeGain(type, record.Value);
        long points = type is PlayerDataType.ExAttr7 or PlayerDataType.ExAttr8 ? baseData.treasurePotentialSp : -1;
        RefreshProperty(record.socketType == ServerType.Main, type, record.Value);
        // The first value after a login is not a gain.
        if (points >= 1 && baseData.treasurePotentialSp - points is >= 1 and var gain) Signals.RaiseEach(spNewGetEvent, gain);
        PlayerDataDict[type] = (int)record.Value;
        Signals.RaiseEach(playerDataRefreshEvent, type);
    }

    void RaiseAttributeGain(PlayerDataType type, uint value)
    {
        if (type is not (PlayerDataType.MaxHP or PlayerDataType.DEF or PlayerDataType.MINATK or PlayerDataType.MAXATK or PlayerDataType.HIT
            or PlayerDataType.Miss or PlayerDataType.BattleValEx1 or PlayerDataType.SpeedValue)) return;
        int rise = (int)value - HeroFields<PlayerExtersionData>.Read(extersion, type);
        if (rise >= 1) Signals.RaiseEach(attributePromoteEvent, type, rise);
    }

    /// <summary>Sets the health that the server has reported, on the hero's actor and in all windows that show it.</summary>
    public void ShowHeroHp(uint hp)
    {
        if (hero is not null)
        {
            hero.ActorInfo.SyncServerHp = hp;
            hero.ActorInfo.ResetHp((int)hp, -1, -1, -1);
        }
        FightRefreshPlayerHp(hp);
    }

    /// <summary>Sets the health that the fight computes. It counts on both connections.</summary>
    public void FightRefreshPlayerHp(uint hp)
    {
        RefreshProperty(false, PlayerDataType.HP, hp);
        Signals.RaiseEach(playerDataUpdateEvent);
        Signals.RaiseEach(playerDataRefreshEvent, PlayerDataType.HP);
    }
}
