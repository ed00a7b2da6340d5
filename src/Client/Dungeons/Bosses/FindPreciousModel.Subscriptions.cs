using Vexal.UI;

// The bosses that the player follows.
public partial class FindPreciousModel
{
    const int ByHand = 1, ByItself = 2, NoMore = 9;

    public readonly record struct BossSubscribe(int bossId, int subscribeState)
    {
        public bool isAutoSubscribe => subscribeState == ByItself;
    }

    readonly Dictionary<int, BossSubscribe> bossSubscribes = [];

    public event Action<int>? bossSubscribeChangeEvent;

    int StateOf(int bossId) => bossSubscribes.GetValueOrDefault(bossId).subscribeState;
    public bool IsBossSubscribed(int bossId) => StateOf(bossId) is ByHand or ByItself;
    public bool IsBossAutoSubscribe(int bossId) => StateOf(bossId) == ByItself;
    public bool IsBossNeverSubscribe(int bossId) => StateOf(bossId) == 0;
    public List<int> GetBossSubscribes() => [.. bossSubscribes.Keys];

    public void RequestSubscribeBoss(int bossId, bool autoSubscribe)
    {
        int state = autoSubscribe ? ByItself : ByHand;
        GameNetSystem.Instance.SendInfo(new CA903_tagCGAttentionBoss { BossID = (uint)bossId, IsAdd = (byte)state });
        if (!IsBossSubscribed(bossId)) bossSubscribes[bossId] = new(bossId, state);
        if (!autoSubscribe) WindowCenter.Instance.Open("FindPreciousSubscribeHintWin");
        Signals.RaiseEach(bossSubscribeChangeEvent, bossId);
    }

    public void RequestDeSubscribeBoss(int bossId)
    {
        GameNetSystem.Instance.SendInfo(new CA903_tagCGAttentionBoss { BossID = (uint)bossId, IsAdd = NoMore });
        bossSubscribes[bossId] = new(bossId, NoMore);
        Signals.RaiseEach(bossSubscribeChangeEvent, bossId);
    }

    public void OnUpdateBossSubscribe(HA909_tagGCBossAttentionInfo record)
    {
        bossSubscribes.Clear();
        foreach (var one in record.BossList ?? []) bossSubscribes[(int)one.BossID] = new((int)one.BossID, one.AddState);
    }
}
