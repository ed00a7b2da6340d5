using Vexal.UI;

// Places the hero in a newly loaded scene.
public partial class StageLoad
{
    int m_InitHeroStep = -1;

    /// <summary>The last step that <see cref="InitHero"/> has reached. It is reported if the method fails.</summary>
    public int initHeroStep => m_InitHeroStep;

    public void InitHero()
    {
        var data = PlayerDatas.Instance;
        SetInitHeroStep(0);
        CameraController.Create();
        var camera = CameraController.Instance!;
        SetInitHeroStep(1);
        var hero = data.hero ?? GAMgr.Instance.RequestPlayer<GA_Hero>(data.PlayerId, E_ActorGroup.User);
        SetInitHeroStep(2);
        hero.State = E_ActorState.Idle;
        hero.ActorInfo.ResetHp((int)data.baseData.HP, -1, data.extersion.MaxHP, -1);
        hero.CalculateMoveSpeed((ushort)data.extersion.SpeedValue);
        hero.CalculateAtkSpeed(data.extersion.battleValEx1);
        hero.InitBornPos(data.baseData.PosX, data.baseData.PosY);
        SetInitHeroStep(3);
        camera.SetLookTarget(hero.Root);
        camera.Apply();
        SetInitHeroStep(4);
        hero.SwitchSuit();
        SetInitHeroStep(8);
        if (MapConfig.Get(data.baseData.MapID) is not { CanRide: 1 }) hero.SwitchHorse(0);
        SetInitHeroStep(9);
        hero.CallGuard();
        SetInitHeroStep(10);
        hero.SyncSuitEffect(EquipModel.Instance.GetAppearance().isSuit);
        SetInitHeroStep(11);
        hero.IdleImmediate();
        hero.SetFairyLeagueHeadUp(data.baseData.MapID == MapIds.GuildWar);
        hero.CheckAncientHeadUp();
        CreatePet(hero, data.PlayerId);
        SetInitHeroStep(12);
        hero.SwitchTitle(GetVisibleTitle(data.baseData.MapID));
        SetInitHeroStep(13);
        if (StatusMgr.Instance.IsExist(data.PlayerId, StatusMgr.Instance.redNameBuffID)) hero.SwitchRedName(true);
        hero.RequestLight();
        SetInitHeroStep(14);
        data.hero = hero;
        foreach (int skill in GeneralDefine.PreloadSkillEffect.ElementAtOrDefault(data.baseData.Job - 1) ?? [])
            InstanceResourcesLoader.PreloadSkillEffect(skill);
        SetInitHeroStep(15);
    }

    /// <summary>The title that the hero wears. On the old battlefield titles are hidden.</summary>
    static uint GetVisibleTitle(int map) =>
        map != MapIds.OldBattlefield && TitleModel.Instance.GetTitleEquip() is { } title ? (uint)title.id : 0;

    void SetInitHeroStep(int step) => m_InitHeroStep = step;

    /// <summary>Creates the hero's pet beside him. Its id is ten times the hero's id plus one, as on the server.</summary>
    internal static void CreatePet(GA_Hero hero, uint ownerId)
    {
        uint pet = ownerId * 10 + 1;
        var actors = GAMgr.Instance;
        if (actors.GetBySID(pet) is GA_Pet old)
        {
            DebugEx.Log("主角已有宠物,这里卸载掉");
            actors.ServerDie(pet);
            actors.Release(old);
        }
        if (PetModel.Instance.PetNow is not (> 0 and var petNpcId)) return;
        var record = new H0435_tagPetAppear { PetID = pet, NPCID = (uint)petNpcId, PlayerID = ownerId, PosX = (uint)(hero.Pos.X * 2),
            PosY = (uint)(hero.Pos.Z * 2) };
        var created = actors.RequestNPCFight<GA_Pet>(pet, (uint)petNpcId, hero.Group, record);
        hero.petSid = pet;
        created.Pos = hero.Pos;
        (created.ActorInfo.moveSpeed, created.ActorInfo.ownerSID) = (hero.ActorInfo.moveSpeed, hero.ServerInstID);
    }
}
