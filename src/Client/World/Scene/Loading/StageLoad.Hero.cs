// The hero comes to a new scene.
public partial class StageLoad
{
    const int GuildLeague = 31220;

    int m_InitHeroStep = -1;

    /// <summary>How far the last placing came, for whoever has to find out why it failed.</summary>
    public int initHeroStep => m_InitHeroStep;

    public void InitHero()
    {
        var data = PlayerDatas.Instance;
        Step(0);
        CameraController.Make();
        var camera = CameraController.Instance!;
        Step(1);
        var hero = data.hero ?? GAMgr.Instance.RequestPlayer<GA_Hero>(data.PlayerId, E_ActorGroup.User);
        Step(2);
        hero.ActorInfo.ResetHp((int)data.baseData.HP, -1, data.extersion.MaxHP, -1);
        hero.CalculateMoveSpeed((ushort)data.extersion.SpeedValue);
        hero.CalculateAtkSpeed(data.extersion.battleValEx1);
        hero.InitBornPos(data.baseData.PosX, data.baseData.PosY);
        Step(3);
        camera.SetLookTarget(hero.Root);
        camera.Apply();
        Step(4);
        hero.SwitchSuit();
        Step(9);
        hero.CallGuard();
        Step(11);
        hero.IdleImmediate();
        hero.SetFairyLeagueHeadUp(data.baseData.MapID == GuildLeague);
        Step(13);
        if (StatusMgr.Instance.IsExist(data.PlayerId, StatusMgr.Instance.redNameBuffID)) hero.SwitchRedName(true);
        Step(14);
        data.hero = hero;
        foreach (int skill in GeneralDefine.PreloadSkillEffect[data.baseData.Job - 1]) InstanceResourcesLoader.PreloadSkillEffect(skill);
        Step(15);
    }

    void Step(int reached) => m_InitHeroStep = reached;
}
