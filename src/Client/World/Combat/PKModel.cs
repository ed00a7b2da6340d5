namespace Vexal.UI;

/// <summary>The hero's attack modes. They decide whom the hero can attack.</summary>
public partial class PKModel : Model
{
    const int ModeCount = 10;
    readonly List<int> _list = [];

    /// <summary>Returns the modes that a map allows. The same list object is used for every call.</summary>
    public List<int> GetArea(int atkType)
    {
        _list.Clear();
        for (int mode = 0; mode < ModeCount; mode++) if ((atkType >> mode & 1) == 1) _list.Add(mode);
        return _list;
    }

    /// <summary>Requests the default attack mode of the map that has just been loaded.</summary>
    [PublicApi] public void onStageLoadFinish()
    {
        int map = PlayerDatas.Instance.baseData.MapID;
        if (MapConfig.Get(map) is not { } row)
        {
            DebugEx.LogError($"没有获取到地图表中响应的地图ID{map}");
            return;
        }
        if (row.Camp == BuffModel.Instance.PkType) return;
        GameNetSystem.Instance.SendInfo(new C030A_tagCChangeAttackMode { Mode = (byte)row.Camp });
        if ((E_AttackMode)row.Camp == E_AttackMode.Country) SysNotifyMgr.Instance.ShowTip("MapType_ATK2");
        else if ((E_AttackMode)row.Camp == E_AttackMode.Family) SysNotifyMgr.Instance.ShowTip("MapType_ATK1");
    }
}
