namespace Vexal.UI;

/// <summary>Which bubble styles the hero has unlocked. The selected one is <see cref="PlayerBaseData.bubbleId"/>.</summary>
public class ChatBubbleModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int BitCount = 32;

    bool serverInited;

    /// <summary>One bit for each unlocked style, by its id.</summary>
    public uint bubbleState { get; private set; }
    public event Action? chatBubbleStateRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init() => PlayerDatas.Instance.playerDataRefreshEvent += OnHeroValueChanged;
    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
    public void OnBeforePlayerDataInitialize() => (bubbleState, serverInited) = (0, false);
    public void OnPlayerLoginOk() => serverInited = true;

    void OnHeroValueChanged(PlayerDataType type)
    {
        if (type == PlayerDataType.ExAttr10 && serverInited) SysNotifyMgr.Instance.ShowTip("ChangeBubbleSuccess");
    }

    public bool IsBubbleGot(int id)
    {
        if (ChatBubbleBoxConfig.Get(id) is not { } row) return false;
        if (id is < 0 or >= BitCount) DebugEx.LogErrorFormat("目前不支持id超过31的聊天框：{0}", id);
        else if ((bubbleState >> id & 1) == 1) return true;
        return row.NeedLV > 0 && Hero.LV >= row.NeedLV;
    }

    public void SendUseBubble(int id)
    {
        if (IsBubbleGot(id) && id != Hero.bubbleId) GameNetSystem.Instance.SendInfo(new CA230_tagCMSetChatBubbleBox { BubbleBoxType = (byte)id });
    }

    /// <summary>Updates the unlocked styles. A newly unlocked one is selected at once.</summary>
    public void UpdateBubbleState(HA717_tagMCChatBubbleBoxState record)
    {
        var missing = serverInited ? ChatBubbleBoxConfig.GetValues().Where(row => !IsBubbleGot(row.ID)).ToArray() : [];
        bubbleState = record.BoxState;
        if (Array.Find(missing, row => IsBubbleGot(row.ID)) is { } earned) SendUseBubble(earned.ID);
        Signals.RaiseEach(chatBubbleStateRefresh);
    }
}
