namespace Vexal.UI;

/// <summary>Upgrades the soul in a hole with soul dust.</summary>
public class GatherSoulLevelUpWin : Window
{
    const int LevelUpEffect = 3078, EffectQueue = 3100;

    /// <summary>Hole with the soul to upgrade. Must be set before the window opens.</summary>
    public static int selectHole;

    ImageEx m_Ground, m_Icon;
    Label m_Name, m_Level, m_Cost;
    PropertyBehaviour[] m_Propertys;
    /// <summary>Arrows between the current and the next attribute values.</summary>
    TreeObject[] m_Arrows;
    TreeObject m_ContainerMaxLevel, m_ContainerLevelUp;
    PressButton m_LevelUp;
    int level;
    /// <summary>The next level costs more, so a second press before the answer must not buy it.</summary>
    readonly PriceChangeGuard upgradePrice = new();

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected override void AddListeners()
    {
        m_LevelUp.SetListener(LevelUp);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulHoleRefresh), OnHoleChanged);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroDataChanged);
    }

    void OnHeroDataChanged(PlayerDataType type)
    {
        if (type == PlayerDataType.CDBPlayerRefresh_SoulDust && Model.TryGetItem(selectHole, out var soul)) DisplayCost(soul);
    }

    protected override void OnPreOpen() => Display();

    void Display()
    {
        if (!Model.TryGetItem(selectHole, out var soul) || ItemConfig.Get(soul.id) is not { } row) return;
        level = soul.level;
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Level.Text = Language.Get("Z1024", level);
        m_Icon.SetSprite(row.IconKey);
        m_Ground.SetSprite($"SoulHole_{row.ItemColor}");
        DisplayCost(soul);
        int[] attributes = Model.Rules.GetAttributes(soul.id);
        bool canLevelUp = !Model.IsGatherSoulMaxLevel(soul.id, level);
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < attributes.Length);
            m_Arrows[i].Active = i < attributes.Length && canLevelUp;
            if (i < attributes.Length)
                m_Propertys[i].DisplayUp(attributes[i], Model.GetPropertyValue(soul.id, attributes[i], level),
                    canLevelUp ? Model.GetPropertyValue(soul.id, attributes[i], level + 1) : 0);
        }
    }

    void DisplayCost(GatherSoulItem soul)
    {
        var (held, cost) = (UIHelper.GetMoneyCnt(Money.SoulDust), Model.RequireLevelUpCost(soul));
        m_Cost.Text = UIHelper.AppendColor(held < (ulong)cost ? TextColType.Red : TextColType.Green, $"{held}", true) + $" / {cost}";
        m_ContainerMaxLevel.Active = Model.IsGatherSoulMaxLevel(soul.id, soul.level);
        m_ContainerLevelUp.Active = !m_ContainerMaxLevel.Active;
        m_LevelUp.LooksDisabled = held < (ulong)cost;
    }

    void OnHoleChanged(int hole)
    {
        if (hole != selectHole) return;
        if (!Model.TryGetItem(hole, out _)) { CloseImmediately(); return; }
        upgradePrice.OnAnswer();
        int before = level;
        Display();
        if (level > before && Model.serverInited) EffectMgr.Instance.PlayUIEffect(LevelUpEffect, EffectQueue, m_Icon.At, false);
    }

    void LevelUp()
    {
        if (!Model.TryGetItem(selectHole, out var soul)) return;
        if (!Model.SatisfyLevelUp(soul, out int error)) GatheringSoulModel.DisplayLevelUpError(error);
        else if (upgradePrice.TryBeginWithoutPause())
            GameNetSystem.Instance.SendInfo(new CA518_tagCMGatherSoulUp { PlaceType = (byte)soul.placeType, PlaceIndex = (ushort)soul.index });
    }
}
