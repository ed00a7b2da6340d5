namespace Vexal.UI;

/// <summary>The notification dots of the main interface. The dots of single features are their children.</summary>
public class MainRedDot : Singleton<MainRedDot>
{
    public const int RedPoint_UpFuncBase = 2, RedPoint_key = 1, RedPoint_key1 = 106, RedPoint_VipDot = 35, RedPoint_MainMailKey = 24,
        RedPoint_MailFuncKey = 2401,
        RedPoint_FriendQuestKey = 26, RedPoint_FriendChatKey = 25, RedPoint_MainPackKey = 102, RedPoint_BagFuncKey = 10201,
        RedPoint_DepotFuncKey = 10204,
        RedPoint_WashFuncKey = 10605, RedPoint_SuitFuncKey = 10604, FAIRY_REDPOINT_KEY1 = 107, FAIRY_REDPOINT_KEY2 = 10701,
        FAIRYLiven_REDPOINT_KEY3 = 1070107,
        FAIRYStore_REDPOINT_KEY3 = 1070106, RedPoint_PetKey = 105, RedPoint_MountPackKey = 10501, RedPoint_PetKey2 = 10502, REDPOINT_OPENSERVER = 209,
        REDPOINT_OPENRANK = 258, REDPOINT_BOSSFIRSTKILL = 600;

    public readonly Redpoint
        rightTopRedpint = new(RedPoint_UpFuncBase),
        redPointStrePrentOne = new(RedPoint_key),
        redPointStrePrent = new(RedPoint_key, RedPoint_key1),
        welfareRedPoint = new(201),
        realmRedpoint = new(114),
        redPointVipDot = new(RedPoint_VipDot),
        roleRedpoint = new(RedPoint_key, 101),
        roleTagRedpoint = new(101, 10101),
        redpointMainMail = new(RedPoint_MainMailKey),
        redpointMailFunc = new(RedPoint_MainMailKey, RedPoint_MailFuncKey),
        redpointFriendQuest = new(RedPoint_FriendQuestKey),
        redPointFriendChat = new(RedPoint_FriendChatKey),
        redPointMainPack = new(RedPoint_MainPackKey),
        redPointBagFunc = new(RedPoint_MainPackKey, RedPoint_BagFuncKey),
        redPointDepotFunc = new(RedPoint_MainPackKey, RedPoint_DepotFuncKey),
        redPointWashFunc = new(RedPoint_key1, RedPoint_WashFuncKey),
        redPointSuitFunc = new(RedPoint_key1, RedPoint_SuitFuncKey),
        fairyLaunch = new(RedPoint_key, FAIRY_REDPOINT_KEY1),
        fairyBaseFuncRedPoint = new(FAIRY_REDPOINT_KEY1, FAIRY_REDPOINT_KEY2),
        fairyLivenRedPoint = new(FAIRY_REDPOINT_KEY2, FAIRYLiven_REDPOINT_KEY3),
        fairyStoreRedPoint = new(FAIRY_REDPOINT_KEY2, FAIRYStore_REDPOINT_KEY3),
        redPointPetKeyFunc = new(RedPoint_key, RedPoint_PetKey),
        redPointMountFunc = new(RedPoint_PetKey, RedPoint_MountPackKey),
        redPonintPetFunc2 = new(RedPoint_PetKey, RedPoint_PetKey2),
        openServerRedpoint = new(REDPOINT_OPENSERVER),
        openRankRedpoint = new(REDPOINT_OPENRANK),
        fairyActivityRedpoint = new(218);

    /// <summary>Dots of features whose buttons at the top right can be folded away.</summary>
    public readonly List<int> rightTopHideRedpoints = [210, 214, 216];

    public void Register()
    {
        RedpointCenter.Instance.redpointValueChangeEvent -= OnRedpointChange;
        RedpointCenter.Instance.redpointValueChangeEvent += OnRedpointChange;
    }

    void OnRedpointChange(int id)
    {
        if (!rightTopHideRedpoints.Contains(id)) return;
        bool isAnyOn = rightTopHideRedpoints.Exists(one => RedpointCenter.Instance.GetRedpointState(one) != RedPointState.None);
        rightTopRedpint.IsOn = isAnyOn;
    }
}
