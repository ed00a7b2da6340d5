using Vexal.UI;

/// <summary>The hero can fight some hours a day while his player is offline. When little of that time is left, the player is warned once.</summary>
public partial class OffLineTimeLackModel : Model, IPlayerLoginOk, ISwitchAccount
{
    /// <summary>The player was warned already, or the warning doesn't apply to this hero.</summary>
    public bool hasRemindOffLineTimeLack { get; set; }

    public override void Init() => hasRemindOffLineTimeLack = false;

    public void OnPlayerLoginOk()
    {
        if (PlayerDatas.Instance.baseData.LV < GeneralDefine.OffLineTimeLackRemendLevelLimit) hasRemindOffLineTimeLack = true;
    }

    public void OnSwitchAccount() => hasRemindOffLineTimeLack = false;
}
