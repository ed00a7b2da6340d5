namespace Vexal.UI;

/// <summary>Map of the battlefield.</summary>
public class FairyLeagueMapWin : Window
{
    FairyLeagueMap m_FairyLeagueMap;
    Label m_BlueCampText, m_RedCampText;

    protected override void OnPreOpen()
    {
        bool blue = PlayerDatas.Instance.baseData.faction == (int)FairyCampType.Blue;
        m_BlueCampText.Text = Language.Get(blue ? "UnionMatchOurHome" : "UnionMatchEnemyHome");
        m_RedCampText.Text = Language.Get(blue ? "UnionMatchEnemyHome" : "UnionMatchOurHome");
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_FairyLeagueMap.Init(MapIds.GuildWar, 0);
    }

    protected override void OnPreClose() => m_FairyLeagueMap.UnInit();
}

/// <summary>Shows the crystals in the colours of their owners, and the pickups that are available now.</summary>
public class FairyLeagueMap : RouteMap
{
    readonly List<LocalMapTag> crystalBehaviours = [], buffBehaviours = [];

    static FairyLeagueModel Model => FairyLeagueModel.Instance;

    public override void Init(int dataMapId, int lineId)
    {
        base.Init(dataMapId, lineId);
        Model.UpdateWarBuffEvent += DrawFairyLeagueBuffs;
    }

    public override void UnInit()
    {
        Model.UpdateWarBuffEvent -= DrawFairyLeagueBuffs;
        base.UnInit();
    }

    protected override void DrawTags()
    {
        DrawFairyLeagueCrystal();
        DrawFairyLeagueBuffs();
    }

    protected override void ClearTags()
    {
        Recycle(crystalBehaviours);
        Recycle(buffBehaviours);
    }

    void DrawFairyLeagueCrystal()
    {
        var places = mapnpcConfig.GetValues().Where(row => row.MapID == dataMapId).ToDictionary(static row => row.NPCID);
        foreach (int crystal in Model.Rules.fairyLeagueCrystals)
        {
            if (!places.TryGetValue(crystal, out var row)) return;
            var at = GAStaticDefine.GetClientPostionFromHex(row.HexPosNPCRefreshAreaChaseArea);
            AddTag(LocalMapTag.TagType.Crystal, new(at.X, 0, at.Y), crystalBehaviours)?.Display(crystal, TextColType.White);
        }
    }

    void DrawFairyLeagueBuffs()
    {
        Recycle(buffBehaviours);
        foreach (var pickup in Model.fairyLeagueHelp.fairyWarBuffs ?? [])
            if (pickup.PosIndex < Model.crystalPosList.Count && Model.crystalPosList[pickup.PosIndex] is var place)
                AddTag(LocalMapTag.TagType.FairyLeagueBuff, new(place.X, 0, place.Y), buffBehaviours)?.Display(pickup.PosIndex);
        m_HeroHead.At.MoveLast();
    }
}
