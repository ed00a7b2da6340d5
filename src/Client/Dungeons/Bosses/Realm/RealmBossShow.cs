using System.Collections;

namespace Vexal.UI;

/// <summary>After the fight for the next realm, its boss dies once more in a close view. Then the result window opens.</summary>
public class RealmBossShow : Window
{
    const string Result = "DungeonRealmVictoryWin";
    const float ShowSeconds = 3;
    static int boss;

    ModelView m_Boss;
    Label m_Name;

    /// <summary>If the realm has no boss, the result window opens at once.</summary>
    public static void Open(int realmLevel)
    {
        boss = RealmConfig.Get(realmLevel)?.BossID ?? 0;
        WindowCenter.Instance.Open(NPCConfig.Has(boss) ? nameof(RealmBossShow) : Result);
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_Name.Write(Language.Get("RealmBossShow_Falls", NPCConfig.Get(boss)?.charName));
        if (m_Boss.IfAlive() is { } stage) UI3DModelExhibition.InstanceClone1.ShowNPC(boss, default, stage);
        StartRoutine(PlayDeath());
    }

    IEnumerator PlayDeath()
    {
        yield return Waits.Seconds(0.4f);
        if (m_Boss.IfAlive()?.Figure?.FindBelow<AnimationStateMachine>(true) is { } machine && NPCConfig.Get(boss) is { } row)
        {
            machine.Asset = AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerRealmSuffix, row.MODE) ?? machine.Asset;
            machine[GAStaticDefine.Param_Action] = GAStaticDefine.Act_Dead;
        }
        yield return Waits.Seconds(ShowSeconds);
        CloseImmediately();
        WindowCenter.Instance.Open(Result);
    }

    protected override void OnPreClose() => UI3DModelExhibition.InstanceClone1.StopShow();
}
