using System.Collections;
using Vexal.UI;

// Quests show and hide NPCs. A hidden NPC is still updated, but its position is out of sight.
public partial class GA_NpcFunc
{
    /// <summary>Two NPC ids of the same object, one for each job. Quests only name the first.</summary>
    const int JobObject = 10404100, OtherJobObject = 10404101;

    /// <summary>True if the hero's quests show this NPC. If they don't mention it, the table decides.</summary>
    internal static bool IsVisibleForHero(NPCConfig npc) =>
        !TaskModel.Instance.NPCShowDic.TryGetValue(npc.NPCID == OtherJobObject ? JobObject : npc.NPCID, out int state)
            ? npc.Show != 0 : state == 1 || state != 0 && npc.Show != 0;

    void SetVisible(bool visible)
    {
        if (!visible) { Pos = Constants.Special_Hide_Position; return; }
        if (Pos.Y <= Constants.Special_Hide_Position.Y) AdjustPos((ushort)ActorInfo.serverBornPos.X, (ushort)ActorInfo.serverBornPos.Y, true);
        if (GeneralDefine.NpcPosOffset.TryGetValue(NpcId, out var place)) Pos = SnapToGround(place);
    }

    /// <param name="delayTime">Seconds until the NPC changes; 0 for at once.</param>
    /// <param name="callback">Called with the position of an NPC that is about to disappear.</param>
    /// <param name="timeBeforeDisappare">Seconds until the callback.</param>
    public static void SetNpcFuncVisible(int npcID, bool visible, float delayTime, Action<Vector3>? callback, float timeBeforeDisappare)
    {
        if (delayTime == 0) SetNpcFuncVisibleFunc(npcID, visible);
        else VexalGame.Instance.StartRoutine(DelaySetVisible(npcID, visible, delayTime, timeBeforeDisappare, callback));
    }

    static IEnumerable<GA_NpcFunc> FindAll(E_ActorGroup group, int npcID) =>
        GAMgr.Instance.GetGroupList(group)?.OfType<GA_NpcFunc>().Where(one => one.NpcId == npcID) ?? [];

    static GA_NpcFunc? FindFirst(int npcID) =>
        FindAll(E_ActorGroup.Collect, npcID).FirstOrDefault() ?? FindAll(E_ActorGroup.FuncNpc, npcID).FirstOrDefault();

    public static void SetNpcFuncVisibleFunc(int npcID, bool visible) => FindFirst(npcID)?.SetVisible(visible);

    static IEnumerator DelaySetVisible(int npcID, bool visible, float delayTime, float timeCallback, Action<Vector3>? callback)
    {
        yield return Waits.Seconds(timeCallback);
        var found = FindAll(E_ActorGroup.Collect, npcID).ToArray();
        if (found.Length == 0 && FindFirst(npcID) is { } func) found = [func];
        if (visible)
        {
            foreach (var npc in found) npc.SetVisible(true);
            yield break;
        }
        foreach (var npc in found) callback?.Invoke(npc.Pos);
        if (found is not [.., var last]) yield break;
        uint clientId = last.ClientInstID;
        yield return Waits.Seconds(MathF.Max(0, delayTime - timeCallback));
        if (GAMgr.Instance.GetByCID(clientId) == last) last.SetVisible(false);
    }
}
