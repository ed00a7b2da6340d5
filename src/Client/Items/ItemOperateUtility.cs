using Vexal.UI;

/// <summary>
/// Everything the player does with items: asks for confirmation if needed, then sends the request. The server's answer updates <see
/// cref="PackModel"/>.
/// </summary>
public partial class ItemOperateUtility : Singleton<ItemOperateUtility>
{
    static PackModel Packs => GetModel<PackModel>();
    static ItemLogicUtility Rules => ItemLogicUtility.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);
    static void Tip(string key, params object?[] arguments) => SysNotifyMgr.Instance.ShowTip(key, arguments);
    static void JumpTo(JumpUIType place) => WindowJumpMgr.Instance.WindowJumpTo(place);
    static void Open(string window) => WindowCenter.Instance.Open(window);

    static void Confirm(string text, Action<bool> answer) => ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), text, answer);
    static void Confirm(string text, Action yes) => Confirm(text, isYes => { if (isYes) yes(); });
}
