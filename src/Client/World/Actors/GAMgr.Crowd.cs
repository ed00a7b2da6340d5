// Limits how many other players are drawn, together with their pets and guards.
public partial class GAMgr
{
    readonly List<GActor> m_CheckPlayerList = [];

    bool m_Inited;

    /// <summary>Subscribes to the settings that change how many players are drawn.</summary>
    public void Init()
    {
        if (m_Inited) return;
        m_Inited = true;
        SystemSetting.playerSyncCountChangeEvent += OnPlayerSyncCountChange;
        SystemSetting.qualityLevelChangeEvent += OnQualityLevelChange;
        SystemSetting.OnSettingChanged += OnSettingChanged;
    }

    /// <summary>Chooses which players are drawn: first those who fight with the hero, then his team, his guild, and the nearest others.</summary>
    public void OnPlayerSyncCountChange()
    {
        if (PlayerDatas.Instance.hero is not { ActorInfo: var actorInfo } hero || GetTypeList(E_ActorClassType.Player) is not { Count: > 0 } players)
            return;
        int left = SystemSetting.GetPlayerSyncCount();
        left -= ShowMatching(players, left, static (one, _) => Instance.IsFightingHero(one));
        int mates = actorInfo.teamID == 0 ? 0 : ShowMatching(players, left, static (one, own) => one.teamID == own.teamID);
        int friends = actorInfo.familyID == 0 ? 0
            : ShowMatching(players, left - mates, static (one, own) => one.familyID == own.familyID && !InTeam(one, own));
        ShowStrangers(players, hero, left - mates - friends);
    }

    bool IsFightingHero(GActorInfo actorInfo) => otherPlayerAtkHeroDict.ContainsKey(actorInfo.sid) || atkOtherPlayerDict.ContainsKey(actorInfo.sid);
    static bool InTeam(GActorInfo player, GActorInfo hero) => player.teamID != 0 && player.teamID == hero.teamID;

    /// <summary>Shows at most <c>most</c> of the matching players, hides the other matching ones, and returns how many it has shown.</summary>
    int ShowMatching(List<GActor> players, int most, Func<GActorInfo, GActorInfo, bool> belongs)
    {
        var actorInfo = PlayerDatas.Instance.hero!.ActorInfo;
        int shown = 0;
        for (int i = players.Count - 1; i >= 0; i--)
        {
            if (!belongs(players[i].ActorInfo, actorInfo)) continue;
            bool admitted = shown < most;
            players[i].ShowOrHideModel(admitted);
            if (admitted) shown++;
        }
        return shown;
    }

    void ShowStrangers(List<GActor> players, GA_Hero hero, int most)
    {
        var actorInfo = hero.ActorInfo;
        m_CheckPlayerList.Clear();
        foreach (var actor in players)
            if (!InTeam(actor.ActorInfo, actorInfo) && (actorInfo.familyID == 0 || actor.ActorInfo.familyID != actorInfo.familyID)
                && !IsFightingHero(actor.ActorInfo)) m_CheckPlayerList.Add(actor);
        var middle = hero.Pos;
        m_CheckPlayerList.Sort((one, other) => MathUtility.DistanceSqrtXZ(one.Pos, middle).CompareTo(MathUtility.DistanceSqrtXZ(other.Pos, middle)));
        for (int i = 0; i < m_CheckPlayerList.Count; i++) m_CheckPlayerList[i].ShowOrHideModel(i < most);
        m_CheckPlayerList.Clear();
    }

    /// <summary>Shows or hides pets, guards and effects of other players by the graphics quality.</summary>
    public void OnQualityLevelChange()
    {
        var rule = BattleEffectPlayRule.Instance;
        foreach (var pet in GetTypeList(E_ActorClassType.Pet)?.ToArray() ?? [])
        {
            if (pet.ActorInfo.ownerSID == PlayerDatas.Instance.PlayerId) continue;
            int place = GetBySID(pet.ActorInfo.ownerSID) is GA_Player { ShowOrHide: true } master ? rule.GetIndex(master.ServerInstID) : -1;
            pet.ShowOrHideModel(place >= 0 && place < rule.petLimit);
            if (place >= 0 && place < rule.petEffectLimit) pet.ShowEffect(); else pet.HideEffect();
        }
        foreach (var actor in GetTypeList(E_ActorClassType.Player)?.ToArray() ?? [])
        {
            if (actor is not GA_Player player) continue;
            int place = player.ShowOrHide ? rule.GetIndex(player.ServerInstID) : -1;
            player.SwitchGuard(place >= 0 && place < rule.petLimit ? player.serverGuardId : 0);
            player.ShowOrHideEffects(place >= 0 && place < rule.horseEffectLimit);
        }
    }

    /// <summary>Normal monsters can be hidden in the settings; bosses can't.</summary>
    public void OnSettingChanged(SystemSwitch type, bool value)
    {
        if (type != SystemSwitch.HideMonster) return;
        foreach (var beast in GetTypeList(E_ActorClassType.NpcFightNorm) ?? []) beast.ShowOrHideModel(!value);
    }
}
