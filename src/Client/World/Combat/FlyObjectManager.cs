/// <summary>Something on its way from a caster to his target.</summary>
public partial class FlyObject
{
    public class InitInfo
    {
        public Vector3 position, forward;
        public int skillId, configId;
        public bool isLastShoot;
        public uint casterServerObjID, mainTargetClientInstID;
    }
}

public partial class FlyObjectManager : Singleton<FlyObjectManager>
{
    const float FlyTime = 0.3f;

    public void Create(FlyObject.InitInfo shot)
    {
        if (ScriptableObjectLoader.LoadSoFlyObject(shot.configId) is not { ammoEffectId: > 0 } kind) return;
        if (SFXPlayUtility.Instance.PlayBattleEffect(kind.ammoEffectId, shot.position, shot.forward, 1) is not { } ammo) return;
        if (GAMgr.Instance.GetByCID(shot.mainTargetClientInstID) is { MP_Hit: { } goal })
            Flow.Move(ammo.At, goal.Position, FlyTime).AtEnd(() => SFXPlayUtility.Instance.Release(ammo));
    }
}
