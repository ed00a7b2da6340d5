namespace Vexal.UI;

/// <summary>Shows new items flying into the bag.</summary>
public class NewItemGetWin : Window
{
    const int MaxQueued = 10;
    const float SecondsBetweenItems = 0.2f;

    UIRect m_StartPoint, m_EndPoint;
    readonly Queue<string> newItemQueue = [];
    readonly List<NewItemGetBehaviour> showingItems = [];
    readonly Stack<NewItemGetBehaviour> unusedIcons = [];
    float nextShowTime;

    protected override void OnPreOpen() => ItemLogicUtility.Instance.PickItemEvent += OnPickItem;

    protected override void OnPreClose()
    {
        ItemLogicUtility.Instance.PickItemEvent -= OnPickItem;
        foreach (var icon in showingItems) icon.Owner.Active = false;
        Recycle();
    }

    void OnPickItem(PackType packType, string guid)
    {
        if (newItemQueue.Count >= MaxQueued) newItemQueue.Dequeue();
        newItemQueue.Enqueue(guid);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (newItemQueue.Count == 0 || Clocks.Game <= nextShowTime) return;
        nextShowTime = Clocks.Game + SecondsBetweenItems;
        ItemModel? item = null;
        while (item is null && newItemQueue.TryDequeue(out var guid)) item = PackModel.Instance.GetItemByGuid(guid);
        // Items whose drop animation has already shown them flying to the hero are skipped.
        if (item is null || ClientDropItemUtility.GetFakeDropItemShowDelay((int)item.itemId) > 0 || GetIcon() is not { } icon) return;
        var shown = new Item((int)item.itemId, 1, ItemLogicUtility.Instance.GetItemQuality((int)item.itemId, item.useDataDict));
        icon.Begin(shown, m_StartPoint.IfAlive()?.At.LocalPosition ?? default, m_EndPoint.IfAlive()?.At.LocalPosition ?? default, Recycle);
        showingItems.Add(icon);
    }

    NewItemGetBehaviour? GetIcon()
    {
        if (unusedIcons.TryPop(out var icon)) return icon;
        if (UIUtility.CreateWidget(nameof(NewItemGetBehaviour)) is not { } made) return null;
        made.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        return made.GetOrAdd<NewItemGetBehaviour>();
    }

    void Recycle()
    {
        for (int i = showingItems.Count - 1; i >= 0; i--)
        {
            if (showingItems[i].Owner.Active) continue;
            unusedIcons.Push(showingItems[i]);
            showingItems.RemoveAt(i);
        }
    }
}

/// <summary>One flying item.</summary>
public class NewItemGetBehaviour : Component
{
    ItemBehaviour m_ItemBehaviour;
    UIAlphaTween? m_AlphaTween;
    ScaleTween? m_ScaleTween;
    float m_Duration = 1;
    Vector3 startPosition, targetPosition;
    double endTime;
    Action? endCallBack;

    public float duration => m_Duration;

    public void Begin(Item item, Vector3 start, Vector3 target, Action? callback)
    {
        (startPosition, targetPosition, endCallBack) = (start with { Z = 0 }, target with { Z = 0 }, callback);
        endTime = Clocks.ExactGame + m_Duration;
        m_ItemBehaviour.IfAlive()?.SetItem(item);
        Owner.Active = true;
        At.LocalPosition = startPosition;
        m_AlphaTween.IfAlive()?.Play();
        m_ScaleTween.IfAlive()?.Play();
    }

    protected override void OnLateStep()
    {
        if (Clocks.ExactGame < endTime)
        {
            At.LocalPosition = Vector3.Lerp(startPosition, targetPosition, Math.Clamp(1 - (float)(endTime - Clocks.ExactGame) / m_Duration, 0, 1));
            return;
        }
        Owner.Active = false;
        var callback = endCallBack;
        endCallBack = null;
        callback?.Invoke();
    }
}
