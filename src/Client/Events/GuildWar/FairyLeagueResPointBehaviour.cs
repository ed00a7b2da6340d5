using System.Collections;

namespace Vexal.UI;

/// <summary>The crystals and finds of the field, in the colours of those who hold them. A press leads there.</summary>
public class FairyLeagueResPointBehaviour : Component
{
    const float Reach = 0.3f;

    PressButton[] m_ResPointBtns = [], m_BuffBtns = [];
    Label[] m_ResPointIds = [], m_CrystalRates = [];
    Label m_NoFinds;
    ImageEx[] m_Crystals = [], m_CrystalFlags = [], m_BuffIcons = [];
    UIAlphaTween[] m_AlphaTweens = [];
    PressButton m_FairyLeagueMapBtn;
    /// <summary>Of the find that he runs to.</summary>
    int NpcId;

    static FairyLeagueModel Model => ModelCenter.Instance.GetModel<FairyLeagueModel>();
    static int Camp => (int)PlayerDatas.Instance.baseData.faction;
    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected override void OnCreated()
    {
        for (int i = 0; i < m_ResPointBtns.Length; i++) { int slot = i; m_ResPointBtns[i].AddListener(() => OnClickResPoint(slot)); }
        for (int i = 0; i < m_BuffBtns.Length; i++) { int slot = i; m_BuffBtns[i].AddListener(() => OnClickBuff(slot)); }
        m_FairyLeagueMapBtn.AddListener(static () => WindowCenter.Instance.Open<FairyLeagueMapWin>());
    }

    protected override void OnEnabled()
    {
        Model.UpdateWarBuffEvent += UpdateBuffs;
        Model.UpdateWarCrystalEvent += UpdateWarCrystals;
        PlayerDatas.Instance.playerDataRefreshEvent += PlayerDataRefreshInfoEvent;
        for (int i = 0; i < m_ResPointIds.Length; i++) m_ResPointIds[i].Text = $"{i + 1}";
        UpdateWarCrystals();
        UpdateBuffs();
    }

    protected override void OnDisabled()
    {
        Model.UpdateWarBuffEvent -= UpdateBuffs;
        Model.UpdateWarCrystalEvent -= UpdateWarCrystals;
        PlayerDatas.Instance.playerDataRefreshEvent -= PlayerDataRefreshInfoEvent;
    }

    void PlayerDataRefreshInfoEvent(PlayerDataType what) { if (what == PlayerDataType.Faction) UpdateWarCrystals(); }

    /// <summary>Each side counts them from its own camp.</summary>
    static int CrystalAt(int slot)
    {
        var rules = Model.Rules;
        return rules.OrderOf(Camp).ElementAtOrDefault(slot) is > 0 and var number ? rules.fairyLeagueCrystals.ElementAtOrDefault(number - 1) : 0;
    }

    void UpdateWarCrystals()
    {
        var help = Model.fairyLeagueHelp;
        for (int i = 0; i < m_Crystals.Length; i++)
        {
            int crystal = CrystalAt(i);
            bool richer = Model.Rules.crystalRateDict.TryGetValue(crystal, out float rate);
            m_CrystalRates[i].SetActive(richer);
            if (richer) m_CrystalRates[i].Text = Language.Get("FairyLeagueExtraCrystal", (rate - 1) * 100);
            Show(i, help.GetCrystalBelongCamp(crystal));
            m_AlphaTweens[i].SetStartState();
            m_AlphaTweens[i].Stop();
        }
        int[] own = help.fairyWarCrystalDict.GetValueOrDefault(Camp) ?? [];
        var other = Camp == (int)FairyCampType.Red ? FairyCampType.Blue : FairyCampType.Red;
        foreach (int crystal in (help.FairyWarCrystalAtks ?? []).Intersect(own)) CrystalAtk(Model.GetCrystalIndex(crystal), other);
    }

    void Show(int slot, FairyCampType camp)
    {
        var (crystal, ground) = CampPictures.Of(camp);
        m_Crystals[slot].SetSprite(crystal);
        m_CrystalFlags[slot].SetSprite(ground);
    }

    /// <summary>It blinks in the colour of whoever is taking it.</summary>
    void CrystalAtk(int slot, FairyCampType by)
    {
        if (slot < 0 || slot >= m_Crystals.Length) return;
        m_AlphaTweens[slot].Play();
        m_Crystals[slot].SetSprite(CampPictures.Of(by).Crystal);
    }

    void UpdateBuffs()
    {
        m_NoFinds.SetActive(!Array.Exists(Model.fairyLeagueHelp.fairyWarBuffs ?? [], static one => one.NPCID != 0));
        for (int i = 0; i < m_BuffBtns.Length; i++)
        {
            int npc = Model.fairyLeagueHelp.fairyWarBuffs?.ElementAtOrDefault(i).NPCID ?? 0;
            m_BuffBtns[i].SetActive(npc != 0);
            if (NPCConfig.Get(npc) is { } row && SkillConfig.Get(row.Skill1) is { } skill) m_BuffIcons[i].SetSprite(skill.IconName);
        }
    }

    void OnClickResPoint(int slot) { if (Hero is not null) Walk(CrystalAt(slot), static npc => MapTransferUtility.Instance.MoveToNPC(npc, 0, false)); }

    void OnClickBuff(int slot)
    {
        if (Hero is not { } hero || Model.fairyLeagueHelp.fairyWarBuffs?.ElementAtOrDefault(slot) is not { NPCID: not 0 } find
            || Model.crystalPosList.ElementAtOrDefault(find.PosIndex) is var place && place == default) return;
        hero.Behaviour.StopHandupAI(true);
        Walk(find.NPCID, npc => RunTo(npc, place));
    }

    /// <summary>The panel may be gone before he has finished his blow.</summary>
    static void Walk(int npc, Action<int> go) => VexalGame.Instance.StartRoutine(AfterBlow(npc, go));

    static IEnumerator AfterBlow(int npc, Action<int> go)
    {
        while (Hero?.SkillMgr is { CurCastSkill.SkillCompelete: false }) yield return null;
        go(npc);
    }

    void RunTo(int npc, Vector2 place)
    {
        if (Hero is not { } hero) return;
        NpcId = npc;
        hero.OnPathFindStop -= OnHeroFindStop;
        hero.OnPathFindStop += OnHeroFindStop;
        hero.MoveToPosition(new(place.X, hero.Pos.Y, place.Y), 0, false);
    }

    void OnHeroFindStop()
    {
        if (Hero is not { } hero) return;
        hero.OnPathFindStop -= OnHeroFindStop;
        if (NPCConfig.Get(NpcId) is not { } row || GAMgr.Instance.GetCloserNPC(hero.Pos, NpcId) is not { } find) return;
        float reach = GeneralDefine.CloseNpcDist + row.ModelRadius + Reach;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, find.Pos) > reach * reach) return;
        NPCInteractProcessor.InvokeEvent((E_NpcType)row.NPCType, row.NPCID, find.ServerInstID);
        hero.LockTarget = hero.SelectTarget = find;
        hero.Forward = hero.destForward = MathUtility.ForwardXZ(find.Pos, hero.Pos);
        if (row.AutomaticFace == 1) find.Forward = find.destForward = MathUtility.ForwardXZ(hero.Pos, find.Pos);
    }
}

/// <summary>How crystals look by whoever holds them: themselves, and the ground below.</summary>
static class CampPictures
{
    internal static (string Crystal, string Ground) Of(FairyCampType camp) => camp switch
    {
        FairyCampType.None => ("GrayCrystal", "GreyBottom"), FairyCampType.Blue => ("BlueCrystal", "BlueBottom"), _ => ("RedCrystal", "RedBottom"),
    };
}
