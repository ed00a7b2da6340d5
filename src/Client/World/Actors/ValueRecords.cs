/// <summary>One value of one object. Each server speaks of what it knows: the cross-server of fights, the main server of the rest.</summary>
public partial class DTC0418_tagObjInfoRefresh : DtcBasic<H0418_tagObjInfoRefresh>
{
    public override void Done(H0418_tagObjInfoRefresh value)
    {
        var type = (PlayerDataType)value.RefreshType;
        bool cross = value.socketType == ServerType.CrossSever;
        if (cross && type is PlayerDataType.LV or PlayerDataType.FightPower or PlayerDataType.VIPLv or PlayerDataType.ExpPoint) return;
        if (!cross && CrossServerUtility.IsCrossServer()
            && type is PlayerDataType.MaxHP or PlayerDataType.HP or PlayerDataType.ExAttr4 or PlayerDataType.MaxProDef) return;
        if (value.ObjID != PlayerDatas.Instance.PlayerId) return;
        if (type == PlayerDataType.HP && PlayerDatas.Instance.hero is { } hero)
        {
            hero.ActorInfo.SyncServerHp = value.Value;
            hero.ActorInfo.ResetHp((int)value.Value, -1, -1, -1);
        }
        PlayerDatas.Instance.RefreshPlayerData(value);
    }
}
