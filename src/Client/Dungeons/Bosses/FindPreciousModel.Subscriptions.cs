using Vexal.UI;

// The bosses that the player follows.
public partial class FindPreciousModel
{
    const int Manual = 1, Automatic = 2, Cancelled = 9;

    public readonly record struct BossSubscribe(int bossId, int subscribeState)
    {
        public bool isAutoSubscribe => subscribeState == Automatic;
    }

    readonly Dictionary<int, BossSubscribe> bossSubscribes = [];

    public event Action<int>? bossSubscribeChangeEvent;

    int GetSubscribeState(int bossId) => bossSubscribes.GetValueOrDefault(bossId).subscribeState;
    public bool IsBossSubscribed(int bossId) => GetSubscribeState(bossId) is Manual or Automatic;
    public bool IsBossAutoSubscribe(int bossId) => GetSubscribeState(bossId) == Automatic;
    public bool IsBossNeverSubscribe(int bossId) => GetSubscribeState(bossId) == 0;
    public List<int> GetBossSubscribes() => [.. bossSubscribes.Keys];

    public void RequestSubscribeBoss(int bossId, bool autoSubscribe)
    {
        int state = autoSubscribe ? Automatic : Manual;
        GameNetSystem.Instance.SendInfo(new CA903_tagCGAttentionBoss { BossID = (uint)bossId, IsAdd = (byte)state });
        if (!IsBossSubscribed(bossId)) bossSubscribes[bossId] = new(bossId, state);
        if (!autoSubscribe) WindowCenter.Instance.Open("FindPreciousSubscribeHintWin");
        Signals.RaiseEach(bossSubscribeChangeEvent, bossId);
    }

    public void RequestDeSubscribeBoss(int bossId)
    {
        GameNetSystem.Instance.SendInfo(new CA903_tagCGAttentionBoss { BossID = (uint)bossId, IsAdd = Cancelled });
        bossSubscribes[bossId] = new(bossId, Cancelled);
        Signals.RaiseEach(bossSubscribeChangeEvent, bossId);
    }

    public void OnUpdateBossSubscribe(HA909_tagGCBossAttentionInfo record)
    {
        int[] before = [.. bossSubscribes.Keys];
        bossSubscribes.Clear();
        foreach (var attention in record.BossList ?? []) bossSubscribes[(int)attention.BossID] = new((int)attention.BossID, attention.AddState);
        foreach (int boss in before.Union(bossSubscribes.Keys).ToArray()) Signals.RaiseEach(bossSubscribeChangeEvent, boss);
    }
}
