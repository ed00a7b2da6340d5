// Who of a crowd is drawn: as many players as the settings allow, and their companions as far as the pictures are fine.
public partial class GAMgr
{
    readonly List<GActor> m_CheckPlayerList = [];

    bool m_Inited;

    /// <summary>From now on the crowd follows what the player sets.</summary>
    public void Init()
    {
        if (m_Inited) return;
        m_Inited = true;
        SystemSetting.playerSyncCountChangeEvent += OnPlayerSyncCountChange;
        SystemSetting.qualityLevelChangeEvent += OnQualityLevelChange;
        SystemSetting.OnSettingChanged += OnSettingChanged;
    }

    /// <summary>Chooses anew whom one sees: those who fight with the hero, his team, his guild, then the nearest.</summary>
    public void OnPlayerSyncCountChange()
    {
        if (PlayerDatas.Instance.hero is not { ActorInfo: var own } hero || GetTypeList(E_ActorClassType.Player) is not { Count: > 0 } players) return;
        int left = SystemSetting.GetPlayerSyncCount();
        left -= Admit(players, left, static (one, _) => Instance.Fights(one));
        int mates = own.teamID == 0 ? 0 : Admit(players, left, static (one, own) => one.teamID == own.teamID);
        int friends = own.familyID == 0 ? 0 : Admit(players, left - mates, static (one, own) => one.familyID == own.familyID && !InTeam(one, own));
        ShowStrangers(players, hero, left - mates - friends);
    }

    bool Fights(GActorInfo one) => otherPlayerAtkHeroDict.ContainsKey(one.sid) || atkOtherPlayerDict.ContainsKey(one.sid);
    static bool InTeam(GActorInfo one, GActorInfo own) => own.teamID != 0 && one.teamID == own.teamID;

    /// <summary>How many of them are shown; the others of their kind are hidden.</summary>
    int Admit(List<GActor> players, int most, Func<GActorInfo, GActorInfo, bool> belongs)
    {
        var own = PlayerDatas.Instance.hero!.ActorInfo;
        int shown = 0;
        for (int i = players.Count - 1; i >= 0; i--)
        {
            if (!belongs(players[i].ActorInfo, own)) continue;
            bool admitted = shown < most;
            players[i].ShowOrHideModel(admitted);
            if (admitted) shown++;
        }
        return shown;
    }

    void ShowStrangers(List<GActor> players, GA_Hero hero, int most)
    {
        var own = hero.ActorInfo;
        m_CheckPlayerList.Clear();
        foreach (var one in players)
            if (!InTeam(one.ActorInfo, own) && (own.familyID == 0 || one.ActorInfo.familyID != own.familyID) && !Fights(one.ActorInfo)) m_CheckPlayerList.Add(one);
        var middle = hero.Pos;
        m_CheckPlayerList.Sort((one, other) => MathUtility.DistanceSqrtXZ(one.Pos, middle).CompareTo(MathUtility.DistanceSqrtXZ(other.Pos, middle)));
        for (int i = 0; i < m_CheckPlayerList.Count; i++) m_CheckPlayerList[i].ShowOrHideModel(i < most);
        m_CheckPlayerList.Clear();
    }

    /// <summary>Pets, guards and lights of others are there as far as the pictures are fine enough for them.</summary>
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
        foreach (var one in GetTypeList(E_ActorClassType.Player)?.ToArray() ?? [])
        {
            if (one is not GA_Player player) continue;
            int place = player.ShowOrHide ? rule.GetIndex(player.ServerInstID) : -1;
            player.SwitchGuard(place >= 0 && place < rule.petLimit ? player.serverGuardId : 0);
            player.ShowOrHideEffects(place >= 0 && place < rule.horseEffectLimit);
        }
    }

    /// <summary>Ordinary beasts may stay out of the picture; bosses never do.</summary>
    public void OnSettingChanged(SystemSwitch type, bool value)
    {
        if (type != SystemSwitch.HideMonster) return;
        foreach (var beast in GetTypeList(E_ActorClassType.NpcFightNorm) ?? []) beast.ShowOrHideModel(!value);
    }
}
