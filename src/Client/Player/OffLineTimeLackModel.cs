using Vexal.UI;

/// <summary>The hero can fight some hours a day without his player; when little of that time is left, the player is told once.</summary>
public partial class OffLineTimeLackModel : Model, IPlayerLoginOk, ISwitchAccount
{
    /// <summary>Told, or no matter for this hero.</summary>
    public bool hasRemindOffLineTimeLack { get; set; }

    public override void Init() => hasRemindOffLineTimeLack = false;

    public void OnPlayerLoginOk()
    {
        if (PlayerDatas.Instance.baseData.LV < GeneralDefine.OffLineTimeLackRemendLevelLimit) hasRemindOffLineTimeLack = true;
    }

    public void OnSwitchAccount() => hasRemindOffLineTimeLack = false;
}
