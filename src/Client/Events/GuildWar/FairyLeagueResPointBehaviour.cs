namespace Vexal.UI;

/// <summary>Panel with the crystals and pickups of the battlefield. A press on one sends the hero there.</summary>
public class FairyLeagueResPointBehaviour : Component
{
    const float ExtraReach = 0.3f;

    CrystalButton[] m_CrystalButtons = [];
    PickupButton[] m_PickupButtons = [];
    Label m_NoPickups;
    PressButton m_FairyLeagueMapBtn;
    /// <summary>The pickup to which the hero is running.</summary>
    int NpcId;

    static FairyLeagueModel Model => FairyLeagueModel.Instance;
    static int Camp => (int)PlayerDatas.Instance.baseData.faction;
    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static MapTransferUtility Travel => MapTransferUtility.Instance;

    protected override void OnCreated()
    {
        for (int i = 0; i < m_CrystalButtons.Length; i++) { int slot = i; m_CrystalButtons[i].Begin(i + 1, () => OnClickResPoint(slot)); }
        for (int i = 0; i < m_PickupButtons.Length; i++) { int slot = i; m_PickupButtons[i].Begin(() => OnClickBuff(slot)); }
        m_FairyLeagueMapBtn.AddListener(static () => WindowCenter.Instance.Open<FairyLeagueMapWin>());
    }

    protected override void OnEnabled()
    {
        Model.UpdateWarBuffEvent += UpdateBuffs;
        Model.UpdateWarCrystalEvent += UpdateWarCrystals;
        PlayerDatas.Instance.playerDataRefreshEvent += PlayerDataRefreshInfoEvent;
        UpdateWarCrystals();
        UpdateBuffs();
    }

    protected override void OnDisabled()
    {
        Model.UpdateWarBuffEvent -= UpdateBuffs;
        Model.UpdateWarCrystalEvent -= UpdateWarCrystals;
        PlayerDatas.Instance.playerDataRefreshEvent -= PlayerDataRefreshInfoEvent;
    }

    void PlayerDataRefreshInfoEvent(PlayerDataType type) { if (type == PlayerDataType.Faction) UpdateWarCrystals(); }

    /// <summary>The crystal in a slot. Each side counts the crystals from its own camp.</summary>
    static int GetCrystal(int slot)
    {
        var rules = Model.Rules;
        return rules.GetCrystalOrder(Camp).ElementAtOrDefault(slot) is > 0 and var number
            ? rules.fairyLeagueCrystals.ElementAtOrDefault(number - 1) : 0;
    }

    void UpdateWarCrystals()
    {
        var help = Model.fairyLeagueHelp;
        for (int i = 0; i < m_CrystalButtons.Length; i++)
            m_CrystalButtons[i].Show(help.GetCrystalBelongCamp(GetCrystal(i)), Model.Rules.crystalRateDict.GetValueOrDefault(GetCrystal(i), 1));
        int[] own = help.fairyWarCrystalDict.GetValueOrDefault(Camp) ?? [];
        var other = Camp == (int)FairyCampType.Red ? FairyCampType.Blue : FairyCampType.Red;
        foreach (int crystal in (help.FairyWarCrystalAtks ?? []).Intersect(own))
            m_CrystalButtons.ElementAtOrDefault(Model.GetCrystalIndex(crystal))?.CrystalAtk(other);
    }

    void UpdateBuffs()
    {
        m_NoPickups.SetActive(!Array.Exists(Model.fairyLeagueHelp.fairyWarBuffs ?? [], static one => one.NPCID != 0));
        for (int i = 0; i < m_PickupButtons.Length; i++)
            m_PickupButtons[i].Show(Model.fairyLeagueHelp.fairyWarBuffs?.ElementAtOrDefault(i).NPCID ?? 0);
    }

    static void OnClickResPoint(int slot)
    {
        int crystal = GetCrystal(slot);
        Travel.MoveToNPC(crystal, 0, false);
    }

    void OnClickBuff(int slot)
    {
        if (Hero is not { } hero || Model.fairyLeagueHelp.fairyWarBuffs?.ElementAtOrDefault(slot) is not { NPCID: not 0 } pickup
            || Model.crystalPosList.ElementAtOrDefault(pickup.PosIndex) is var place && place == default) return;
        NpcId = pickup.NPCID;
        Travel.MoveToLocalMapPosition(place);
        hero.OnPathFindStop -= OnHeroFindStop;
        hero.OnPathFindStop += OnHeroFindStop;
    }

    void OnHeroFindStop()
    {
        // A hit on the way only interrupts him.
        if (Hero is not { WasStoppedOnWay: false } hero) return;
        hero.OnPathFindStop -= OnHeroFindStop;
        if (NPCConfig.Get(NpcId) is not { } row || GAMgr.Instance.GetCloserNPC(hero.Pos, NpcId) is not { } pickup) return;
        float reach = GeneralDefine.CloseNpcDist + row.ModelRadius + ExtraReach;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, pickup.Pos) > reach * reach) return;
        NPCInteractProcessor.InvokeEvent((E_NpcType)row.NPCType, row.NPCID, pickup.ServerInstID);
        hero.LockTarget = hero.SelectTarget = pickup;
        hero.Forward = hero.destForward = MathUtility.ForwardXZ(pickup.Pos, hero.Pos);
        if (row.AutomaticFace == 1) pickup.Forward = pickup.destForward = MathUtility.ForwardXZ(hero.Pos, pickup.Pos);
    }
}

/// <summary>Button for one crystal.</summary>
public class CrystalButton : Component
{
    PressButton m_Button;
    ImageEx m_Crystal, m_Ground;
    Label m_Number, m_Rate;
    UIAlphaTween m_Blinks;

    internal void Begin(int number, Action action)
    {
        m_Number.Text = $"{number}";
        m_Button.AddListener(action);
    }

    internal void Show(FairyCampType camp, float rate)
    {
        m_Rate.SetActive(rate != 1);
        m_Rate.Text = Language.Get("FairyLeagueExtraCrystal", (rate - 1) * 100, m_Number.Text);
        var (crystal, ground) = CampSprites.GetSprites(camp);
        m_Crystal.SetSprite(crystal);
        m_Ground.SetSprite(ground);
        m_Blinks.SetStartState();
        m_Blinks.Stop();
    }

    /// <summary>While a player of the other side takes the crystal, it blinks in that side's colour.</summary>
    internal void CrystalAtk(FairyCampType attacker)
    {
        m_Blinks.Play();
        m_Crystal.SetSprite(CampSprites.GetSprites(attacker).Crystal);
    }
}

/// <summary>Button for one pickup.</summary>
public class PickupButton : Component
{
    PressButton m_Button;
    ImageEx m_Icon;

    internal void Begin(Action action) => m_Button.AddListener(action);

    internal void Show(int npc)
    {
        this.SetActive(npc != 0);
        if (NPCConfig.Get(npc) is { } row && SkillConfig.Get(row.Skill1) is { } skill) m_Icon.SetSprite(skill.IconName);
    }
}

/// <summary>Sprites for a crystal and the ground below it, by the side that holds it.</summary>
static class CampSprites
{
    internal static (string Crystal, string Ground) GetSprites(FairyCampType camp) => camp switch
    {
        FairyCampType.None => ("GrayCrystal", "GreyBottom"), FairyCampType.Blue => ("BlueCrystal", "BlueBottom"), _ => ("RedCrystal", "RedBottom"),
    };
}
