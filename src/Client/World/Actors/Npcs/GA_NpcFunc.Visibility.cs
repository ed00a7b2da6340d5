using System.Collections;
using Vexal.UI;

// Quests let people come and go. Whoever is hidden lives on, far away from where anybody looks.
public partial class GA_NpcFunc
{
    /// <summary>Two looks of one find: what quests say of the first holds for both.</summary>
    const int Find = 10404100, FindOfOthers = 10404101;

    /// <summary>He is there for this hero, as his quests have it; without a word from them, as the table does.</summary>
    internal static bool IsWanted(NPCConfig npc) =>
        !TaskModel.Instance.NPCShowDic.TryGetValue(npc.NPCID == FindOfOthers ? Find : npc.NPCID, out int state)
            ? npc.Show != 0 : state == 1 || state != 0 && npc.Show != 0;

    void Appear(bool visible)
    {
        if (!visible) { Pos = Constants.Special_Hide_Position; return; }
        if (Pos.Y <= Constants.Special_Hide_Position.Y) AdjustPos((ushort)ActorInfo.serverBornPos.X, (ushort)ActorInfo.serverBornPos.Y, true);
        if (GeneralDefine.NpcPosOffset.TryGetValue(Kind, out var place)) Pos = OnGround(place);
    }

    /// <param name="delayTime">Seconds until he goes; 0 for at once.</param>
    /// <param name="callback">Hears where he stands who is about to go.</param>
    /// <param name="timeBeforeDisappare">Seconds until then.</param>
    public static void SetNpcFuncVisible(int npcID, bool visible, float delayTime, Action<Vector3>? callback, float timeBeforeDisappare)
    {
        if (delayTime == 0) SetNpcFuncVisibleFunc(npcID, visible);
        else VexalGame.Instance.StartRoutine(DelaySetVisible(npcID, visible, delayTime, timeBeforeDisappare, callback));
    }

    static IEnumerable<GA_NpcFunc> Among(E_ActorGroup group, int npcID) =>
        GAMgr.Instance.GetGroupList(group)?.OfType<GA_NpcFunc>().Where(one => one.Kind == npcID) ?? [];

    static GA_NpcFunc? First(int npcID) => Among(E_ActorGroup.Collect, npcID).FirstOrDefault() ?? Among(E_ActorGroup.FuncNpc, npcID).FirstOrDefault();

    public static void SetNpcFuncVisibleFunc(int npcID, bool visible) => First(npcID)?.Appear(visible);

    static IEnumerator DelaySetVisible(int npcID, bool visible, float delayTime, float timeCallback, Action<Vector3>? callback)
    {
        yield return Waits.Seconds(timeCallback);
        var found = Among(E_ActorGroup.Collect, npcID).ToArray();
        if (found.Length == 0 && First(npcID) is { } one) found = [one];
        if (visible)
        {
            foreach (var npc in found) npc.Appear(true);
            yield break;
        }
        foreach (var npc in found) callback?.Invoke(npc.Pos);
        if (found is not [.., var last]) yield break;
        uint life = last.ClientInstID;
        yield return Waits.Seconds(MathF.Max(0, delayTime - timeCallback));
        if (GAMgr.Instance.GetByCID(life) == last) last.Appear(false);
    }
}
